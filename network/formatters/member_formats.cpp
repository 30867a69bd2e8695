#include "network/formatters/member_formats.h"

#include <charconv>

#include "network/records/platform_responses.h"

namespace gridlane {

namespace {

/// Reads "2024-05-01", "2024-05-01T12:30:00.25Z" or "2024-05-01T12:30:00+01:00". A time that ends in Z is universal
/// time; with an offset it becomes local time; without either it is taken as written.
std::optional<DateTime> ParseIsoTime(std::string_view text) {
    constexpr size_t kDateSize = 10;
    constexpr size_t kClockSize = 19;
    size_t zoneStart = std::min(text.find_first_of("Z+-", kDateSize), text.size());
    std::string_view zone = text.substr(zoneStart);
    text = text.substr(0, std::min(zoneStart, kClockSize + 8));  // no more than seven decimals

    std::string pattern = text.size() == kDateSize ? "yyyy-MM-dd" : "yyyy-MM-dd'T'HH:mm:ss";
    if (text.size() > kClockSize) {
        pattern += '.' + std::string(text.size() - kClockSize - 1, 'f');
    }
    std::optional<DateTime> time = DateTime::Parse(text, pattern);
    if (!time || zone.empty()) {
        return time;
    }
    time->kind = DateTimeKind::Utc;
    if (zone == "Z") {
        return time;
    }
    std::optional<DateTime> offset = DateTime::Parse(zone.substr(1), "HH:mm");
    if (!offset) {
        return std::nullopt;
    }
    TimeSpan ahead = offset->TimeOfDay();
    try {
        return (zone[0] == '+' ? *time - ahead : *time + ahead).ToLocalTime();
    } catch (const std::out_of_range&) {  // before the first year or after the last
        return std::nullopt;
    }
}

GUID ParseGUID(const JsonReader& json, std::string_view text) {
    try {
        return GUID(text);
    } catch (const FormatError&) {
        json.Fail("an identifier");
    }
}

}  // namespace

void ReadValue(JsonReader& json, bool& value) {
    value = json.ReadBool();
}
void ReadValue(JsonReader& json, int32_t& value) {
    value = json.ReadInt();
}
void ReadValue(JsonReader& json, int64_t& value) {
    value = json.ReadLong();
}
void ReadValue(JsonReader& json, float& value) {
    value = json.ReadFloat();
}
void ReadValue(JsonReader& json, OptionalText& value) {
    if (json.ReadNull()) {
        value.reset();
    } else {
        json.ReadText(value.emplace());
    }
}
void ReadValue(JsonReader& json, DateTime& value) {
    std::string text;
    json.ReadText(text);
    if (std::optional<DateTime> time = ParseIsoTime(text)) {
        value = *time;
    } else {
        json.Fail("a date and time");
    }
}
void ReadValue(JsonReader& json, GUID& value) {
    OptionalText text;
    ReadValue(json, text);
    value = ParseGUID(json, *text);
}
void ReadValue(JsonReader& json, StrictGUID& value) {
    std::string text;
    json.ReadText(text);
    if (text.empty()) {
        json.Fail("an identifier");
    }
    static_cast<GUID&>(value) = ParseGUID(json, text);
}

namespace {

template <class Number>
void WriteNumber(std::string& json, Number value) {
    char digits[32];
    json.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
}

}  // namespace

void WriteValue(std::string& json, bool value) {
    json += value ? "true" : "false";
}
void WriteValue(std::string& json, int32_t value) {
    WriteNumber(json, value);
}
void WriteValue(std::string& json, int64_t value) {
    WriteNumber(json, value);
}
void WriteValue(std::string& json, float value) {
    if (std::isfinite(value)) {
        WriteNumber(json, value);
    } else {
        json += "null";
    }
}
void WriteValue(std::string& json, const OptionalText& value) {
    if (!value) {
        json += "null";
        return;
    }
    json += '"';
    std::string_view rest = *value;
    while (!rest.empty()) {
        auto needsEscape = [](char c) { return c == '"' || c == '\\' || static_cast<unsigned char>(c) < 0x20; };
        auto plain = static_cast<size_t>(std::ranges::find_if(rest, needsEscape) - rest.begin());
        json += rest.substr(0, plain);
        if (plain < rest.size()) {
            char c = rest[plain++];
            json += c == '"' || c == '\\' ? std::string{'\\', c} : fmt::format("\\u{:04x}", c);
        }
        rest.remove_prefix(plain);
    }
    json += '"';
}
void WriteValue(std::string& json, const DateTime& value) {
    DateTime shown = value.kind == DateTimeKind::Local ? value.ToUniversalTime() : value;
    json += '"' + shown.ToText("yyyy-MM-dd'T'HH:mm:ss.fffffff") + (shown.kind == DateTimeKind::Utc ? "Z\"" : "\"");
}
void WriteValue(std::string& json, const GUID& value) {
    json += '"' + value.ToString() + '"';
}

}  // namespace gridlane
