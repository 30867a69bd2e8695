#pragma once

#include <string>
#include <string_view>

#include "engine/view/color.h"

namespace gridlane {

/// A colour in authored data: eight hexadecimal digits for red, green, blue and alpha.
class ColorHex {
public:
    /// What a design sheet may hold as a colour.
    static constexpr const char* kRegexPattern = "^#?([A-Fa-f0-9]{8}|[A-Fa-f0-9]{6})$";
    static constexpr std::string_view k_white = "FFFFFFFF";

    ColorHex() = default;
    /// The text may begin with '#'; an empty one is white.
    explicit ColorHex(std::string_view hexCode);
    ColorHex(Color color) : ColorHex(ColorToHex(color)) {}
    operator Color() const { return HexToColor(m_hexCode); }

    /// The digits in lower case.
    std::string HexCode() const;

    /// Channels that the text is too short for are 255; characters that aren't hexadecimal digits count as 15.
    static Color HexToColor(std::string_view text);
    static ColorHex ColorToHex(Color color);
    static int HexToNibble(char digit);
    static char NibbleToHex(int value);

private:
    std::string m_hexCode{k_white};
};

}  // namespace gridlane
