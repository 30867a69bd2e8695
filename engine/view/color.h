// Colours: as floats for mixing, as four bytes in pictures and vertices.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/members.h"

namespace engine {

/// Four bytes, not premultiplied.
struct Color32 {
    uint8_t r = 255;
    uint8_t g = 255;
    uint8_t b = 255;
    uint8_t a = 255;

    friend constexpr bool operator==(Color32, Color32) = default;
    MEMBERS(Color32, r, g, b, a)
};

/// Red, green, blue and alpha from 0 to 1, not premultiplied.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    constexpr Color() = default;
    constexpr Color(float red, float green, float blue, float alpha = 1) : r(red), g(green), b(blue), a(alpha) {}
    constexpr Color(Color32 c) : r(c.r / 255.f), g(c.g / 255.f), b(c.b / 255.f), a(c.a / 255.f) {}

    /// Each channel clamped to 0..1, times 255, rounded half to even.
    Color32 ToBytes() const;

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend constexpr Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
    friend constexpr bool operator==(const Color&, const Color&) = default;
    MEMBERS(Color, r, g, b, a)
};

constexpr Color Mix(Color from, Color to, float share) {
    return {from.r + (to.r - from.r) * share, from.g + (to.g - from.g) * share, from.b + (to.b - from.b) * share,
            from.a + (to.a - from.a) * share};
}

/// Reads "#RRGGBB" or "#RRGGBBAA", in upper or lower case, also without the sign. No result for anything else.
std::optional<Color32> ColorFromHex(std::string_view text);
/// Writes "#rrggbbaa", as the tags of labels have it.
std::string ToHex(Color32 color);

inline namespace literals {
/// 0xRRGGBB_rgb is a colour, for the fixed ones in Look.
constexpr Color operator""_rgb(unsigned long long hex) {
    return Color32{static_cast<uint8_t>(hex >> 16), static_cast<uint8_t>(hex >> 8), static_cast<uint8_t>(hex), 255};
}
}  // namespace literals

}  // namespace engine
