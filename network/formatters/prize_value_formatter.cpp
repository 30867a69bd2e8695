// An amount from the web shop: a bare number, or a text that holds one.
#include <charconv>

#include "network/formatters/member_formats.h"
#include "network/records/root_responses.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

namespace {

constexpr std::string_view kUnreadable =
    "Couldn't deserialise PrizeValueDto where currentValue = {0}. "
    "Players may not see this prize value being awarded or client might break "
    "Please check the stack trace for end point and make sure the json value is in either a string or int";
constexpr std::string_view kUnknown =
    "Couldn't determine the value for currentValue = {0} so defaulting to null. "
    "Please check the json and check with a server coder to see if the json value is correct "
    "(only strings/ints supported)";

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

void ReadValue(JsonReader& json, std::shared_ptr<PrizeValueNumberDto>& value) {
    value.reset();
    if (json.ReadNull()) {
        return;
    }
    bool isWanted = FeatureSetManager::WebshopCurrencyReceived();
    JsonReader start = json;
    int firstByte = json.Peek();
    try {
        int32_t amount = ReadAmount(json);
        if (isWanted) {
            value = std::make_shared<PrizeValueNumberDto>();
            value->value = amount;
        }
    } catch (const RecordError&) {
        json = start;
        json.Skip();
        Log::Error(fmt::format(fmt::runtime(isWanted ? kUnreadable : kUnknown), firstByte));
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
