#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace gridlane {

/// Reads the cells of design sheets. A cell that can't be read gives the default.
class TypeConverterUtils {
public:
    static int StringToInt(std::string_view text, int defaultValue);
    static float StringToFloat(std::string_view text, float defaultValue);
    /// "50" gives 0.5; the default is a percentage, too.
    static float StringPercentToFloatFraction(std::string_view text, float defaultValue);
    static bool StringToBool(std::string_view text, bool defaultValue);
    /// Reads "1,2,3". A part that is no number is 0; a wrong number of parts gives zeros.
    static glm::vec3 StringToVector3(std::string_view text);
    static glm::vec2 StringToVector2(std::string_view text);

    /// `source` without the first occurrence of `remove`.
    static std::string RemoveSubstring(std::string_view source, std::string_view remove);
    static bool NullableBoolAsBool(std::optional<bool> value, bool valueIfNull) { return value.value_or(valueIfNull); }
};

}  // namespace gridlane
