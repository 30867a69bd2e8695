// Small numbers that stand for a value, summed up into the checksums of design tables.
#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <string_view>

#include "engine/core/enum_type.h"
#include "engine/view/color.h"

namespace gridlane {

constexpr int32_t ToInt(int32_t value) {
    return value;
}
template <std::same_as<bool> B>
constexpr int32_t ToInt(B value) {
    return value ? 1 : 0;
}
/// The bits of the number, taken as an integer.
constexpr int32_t ToInt(float value) {
    return std::bit_cast<int32_t>(value);
}
/// The sum of the text's UTF-16 code units.
int32_t ToInt(std::string_view text);
/// Made from the value's name, so that renumbering the enumeration changes nothing.
template <NamedEnum E>
int32_t ToInt(E value) {
    return ToInt(std::string_view(ToText(value)));
}
constexpr int32_t ToInt(Color32 color) {
    return color.r + color.g + color.b + color.a;
}
inline int32_t ToInt(Color color) {
    return ToInt(color.ToBytes());
}

}  // namespace gridlane
