// An amount from the web shop: a bare number, or a text that holds one.
#include "network/formatters/prize_value_formatter.h"

#include <atomic>
#include <charconv>

#include "network/formatters/member_formats.h"
#include "network/records/root_responses.h"

namespace gridlane {

namespace {

std::atomic<bool> s_isRead = true;

int32_t ReadAmount(JsonReader& json) {
    if (json.Peek() != '"') {
        return json.ReadInt();
    }
    std::string text;
    json.ReadText(text);
    int32_t amount = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), amount);
    if (error != std::errc() || end != text.data() + text.size()) {
        json.Fail("a whole number");
    }
    return amount;
}

}  // namespace

void ReadWebshopCurrency(bool isRead) {
    s_isRead = isRead;
}

void ReadValue(JsonReader& json, std::shared_ptr<PrizeValueNumberDto>& value) {
    value.reset();
    if (json.ReadNull()) {
        return;
    }
    JsonReader start = json;
    int first = json.Peek();
    try {
        int32_t amount = ReadAmount(json);
        if (s_isRead) {
            value = std::make_shared<PrizeValueNumberDto>();
            value->value = amount;
        }
    } catch (const RecordError&) {
        json = start;
        json.Skip();
        Log::Error(s_isRead
                       ? fmt::format("Couldn't deserialise PrizeValueDto where currentValue = {}. Players may not "
                                     "see this prize value being awarded or client might break Please check the "
                                     "stack trace for end point and make sure the json value is in either a string "
                                     "or int",
                                     first)
                       : fmt::format("Couldn't determine the value for currentValue = {} so defaulting to null. "
                                     "Please check the json and check with a server coder to see if the json value "
                                     "is correct (only strings/ints supported)",
                                     first));
    }
}

void WriteValue(std::string& json, const std::shared_ptr<PrizeValueNumberDto>& value) {
    if (value) {
        WriteValue(json, value->value);
    } else {
        json += "null";
    }
}

FORMATTERS(PrizeValueNumberDto)

}  // namespace gridlane
