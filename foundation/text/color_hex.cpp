/*
 * Converts between colours and their hexadecimal digits, two digits for each channel. The text is
 * kept in the case it came in, and only HexCode lowers it. Both directions go through the same
 * digit table.
 */
#include "foundation/text/color_hex.h"

namespace gridlane {

namespace {

constexpr std::string_view kDigits = "0123456789abcdef";

char Lower(char c) {
    return c >= 'A' && c <= 'Z' ? static_cast<char>(c + ('a' - 'A')) : c;
}

}  // namespace

ColorHex::ColorHex(std::string_view hexCode) : m_hexCode(hexCode.empty() ? k_white : hexCode) {
    std::erase(m_hexCode, '#');
}

std::string ColorHex::HexCode() const {
    std::string code = m_hexCode;
    std::ranges::transform(code, code.begin(), Lower);
    return code;
}

Color ColorHex::HexToColor(std::string_view text) {
    std::array<uint8_t, 4> channels{255, 255, 255, 255};
    // A channel is read only if both of its digits are there: "FF8000" gives 255, 128, 0 and
    // leaves alpha at 255.
    for (size_t i = 0; i < channels.size() && text.size() > 2 * i + 1; ++i) {
        channels[i] = static_cast<uint8_t>(HexToNibble(text[2 * i]) * 16 + HexToNibble(text[2 * i + 1]));
    }
    return Color32{channels[0], channels[1], channels[2], channels[3]};
}

ColorHex ColorHex::ColorToHex(Color color) {
    Color32 bytes = color.ToBytes();
    std::string code;
    for (uint8_t channel : {bytes.r, bytes.g, bytes.b, bytes.a}) {
        code += {NibbleToHex(channel / 16), NibbleToHex(channel % 16)};
    }
    return ColorHex(code);
}

int ColorHex::HexToNibble(char digit) {
    // For an unknown character find gives npos, the largest size_t, which the minimum turns into
    // 15.
    return static_cast<int>(std::min<size_t>(kDigits.find(Lower(digit)), 15));
}

char ColorHex::NibbleToHex(int value) {
    // 15 itself and values out of range share the last digit, 'f'.
    return kDigits[value >= 0 && value < 15 ? static_cast<size_t>(value) : 15];
}

}  // namespace gridlane
