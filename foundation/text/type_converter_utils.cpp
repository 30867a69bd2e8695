/*
 * Puts fallback values around Parse for single numbers and bools, and reads vectors part by part
 * with the same function.
 */
#include "foundation/text/type_converter_utils.h"

#include "foundation/text/parse.h"

namespace gridlane {

namespace {

template <class Vector>
Vector StringToVector(std::string_view text) {
    Vector vector(0);
    // n parts have n - 1 commas between them, so a vec3 needs exactly two. "1,2" has one and gives
    // zeros.
    if (std::ranges::count(text, ',') + 1 != Vector::length()) {
        return vector;
    }
    for (int i = 0; i < Vector::length(); ++i) {
        // No comma follows the last part; find then gives npos, which the minimum turns into the
        // rest's length.
        size_t comma = std::min(text.find(','), text.size());
        // Parse trims each part, so "1, 2, 3" works as well.
        vector[i] = Parse<float>(text.substr(0, comma)).value_or(0);
        // Behind the last part, `comma + 1` would be one more than the characters left, and
        // remove_prefix must not go past the end.
        text.remove_prefix(std::min(comma + 1, text.size()));
    }
    return vector;
}

}  // namespace

int TypeConverterUtils::StringToInt(std::string_view text, int defaultValue) {
    return Parse<int>(text).value_or(defaultValue);
}

float TypeConverterUtils::StringToFloat(std::string_view text, float defaultValue) {
    return Parse<float>(text).value_or(defaultValue);
}

float TypeConverterUtils::StringPercentToFloatFraction(std::string_view text, float defaultValue) {
    return StringToFloat(text, defaultValue) / 100;
}

bool TypeConverterUtils::StringToBool(std::string_view text, bool defaultValue) {
    return Parse<bool>(text).value_or(defaultValue);
}

glm::vec3 TypeConverterUtils::StringToVector3(std::string_view text) {
    return StringToVector<glm::vec3>(text);
}

glm::vec2 TypeConverterUtils::StringToVector2(std::string_view text) {
    return StringToVector<glm::vec2>(text);
}

std::string TypeConverterUtils::RemoveSubstring(std::string_view source, std::string_view remove) {
    std::string rest(source);
    // Without the check, erase would throw std::out_of_range for a text that isn't found.
    if (size_t at = rest.find(remove); at != std::string::npos) {
        rest.erase(at, remove.size());
    }
    return rest;
}

}  // namespace gridlane
