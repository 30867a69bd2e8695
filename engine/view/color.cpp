/*
 * Converts colours between floats, four bytes and hexadecimal text, in which red comes first and
 * alpha last.
 */
#include "engine/view/color.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

Color32 Color::ToBytes() const {
    // Clamping comes before the cast, which has no defined result outside a byte's range; 0.5
    // gives 127.5 and so 128.
    auto byte = [](float channel) { return static_cast<uint8_t>(std::nearbyint(std::clamp(channel, 0.f, 1.f) * 255)); };
    return {byte(r), byte(g), byte(b), byte(a)};
}

std::optional<Color32> ColorFromHex(std::string_view text) {
    if (text.starts_with('#')) {
        text.remove_prefix(1);
    }
    uint32_t value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size() || (text.size() != 6 && text.size() != 8)) {
        return std::nullopt;
    }
    if (text.size() == 6) {
        // Without alpha the colour is opaque: 336699 becomes 0x336699FF.
        value = value << 8 | 0xFF;
    }
    auto byte = [value](int shift) { return static_cast<uint8_t>(value >> shift); };
    return Color32{byte(24), byte(16), byte(8), byte(0)};
}

std::string ToHex(Color32 color) {
    return fmt::format("#{:02x}{:02x}{:02x}{:02x}", color.r, color.g, color.b, color.a);
}

}  // namespace engine
