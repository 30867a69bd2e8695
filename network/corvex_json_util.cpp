/*
 * Reads single values out of an answer held as a JSON tree. Most getters go through Find, which
 * folds a missing key and a null into one null pointer, so they only have to choose between
 * converting the value and giving the default. GetGUID looks the key up itself, because it treats
 * these two cases differently. ReadEnum turns a number, a name or an empty value into a number for
 * the template in the header to cast.
 */
#include "network/corvex_json_util.h"

#include "foundation/text/parse.h"
#include "platform/corvex_core.h"

namespace gridlane {

// The result points into `map`, so it is valid only while the map lives and that entry stays
// unchanged.
const Json* CorvexJsonUtil::Find(const Json& map, const char* key, std::string_view kind, bool doReport) {
    auto value = map.find(key);
    if (value == map.end()) {
        return nullptr;
    }
    if (!value->is_null()) {
        return &*value;
    }
    // Only an explicit null is logged, with a stack trace to show which caller asked. A missing
    // key returns silently above.
    if (doReport) {
        Log::Error(CorvexCore::GetStackTrace(fmt::format("{} value shouldn't be null for {} at:", kind, key), true));
    }
    return nullptr;
}

DateTime CorvexJsonUtil::GetDateTime(const Json& map, const char* key, bool doReportException) {
    const Json* value = Find(map, key, "DateTime", doReportException);
    // Without a value the parser gets an empty text, so it decides which date stands for none.
    return TimeUtils::ParseJavaScriptISODateTimeString(value ? value->get_ref<const std::string&>() : "");
}

std::string CorvexJsonUtil::GetString(const Json& map, const char* key, const std::string& defaultValue,
                                      bool doReportException) {
    const Json* value = Find(map, key, "String", doReportException);
    return value ? value->get<std::string>() : defaultValue;
}

int CorvexJsonUtil::GetInt(const Json& map, const char* key, int defaultValue, bool doReportException) {
    const Json* value = Find(map, key, "Int", doReportException);
    using Limits = std::numeric_limits<int>;
    // The value is clamped as a double before the cast, since casting one outside the range of int
    // is undefined: 3e9 gives 2147483647, and -2.7 gives -2.
    return value ? static_cast<int>(std::clamp<double>(value->get<double>(), Limits::min(), Limits::max()))
                 : defaultValue;
}

GUID CorvexJsonUtil::GetGUID(const Json& map, const char* key, const GUID& defaultValue) {
    auto value = map.find(key);
    if (value == map.end()) {
        return defaultValue;
    }
    // A null gives GUID::Invalid even if the caller passed another default, which serves only for
    // a missing key.
    return value->is_null() ? GUID::Invalid : GUID(value->get_ref<const std::string&>());
}

std::optional<std::vector<ItemHandle>> CorvexJsonUtil::GetItemHandles(const Json& map, const char* key) {
    const Json* items = Find(map, key);
    if (!items) {
        return std::nullopt;
    }
    std::vector<ItemHandle> handles;
    // Each text adds one piece, so an item listed three times reaches AddItem three times.
    for (const std::string& text : items->get<std::vector<std::string>>()) {
        AddItem(handles, {GUID(text), 1});
    }
    return handles;
}

int64_t CorvexJsonUtil::ReadEnum(const Json& value, const EnumType& type) {
    // A number is taken as it is, without a check that the enumeration has such a member.
    if (value.is_number_integer()) {
        return value.get<int64_t>();
    }
    // With the members -1, 0 and 5 this gives 0, since -1 is the largest of them when unsigned.
    if (value.is_null() || value == "") {
        // The "first" value is the lowest one as an unsigned number.
        return std::ranges::min(type.Entries(), {},
                                [](const auto& entry) { return static_cast<uint64_t>(entry.value); })
            .value;
    }
    const std::string& text = value.get_ref<const std::string&>();
    std::optional<int64_t> member = type.ValueOf(text);
    // A member's name goes first; only a text that names none is tried as a number, such as "3".
    member = member ? member : Parse<int64_t>(text);
    if (!member) {
        throw FormatError(fmt::format("{} has no member '{}'", type.Name(), text));
    }
    return *member;
}

}  // namespace gridlane
