// Values from texts that people or files wrote.
#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string_view>

namespace gridlane {

/// None unless the whole text is such a value; white space around it doesn't count. Numbers may have a sign, and those
/// with decimals commas between their thousands. A bool is "true" or "false" in any case.
template <class T>
std::optional<T> Parse(std::string_view text) = delete;

template <>
std::optional<int32_t> Parse(std::string_view text);
template <>
std::optional<int64_t> Parse(std::string_view text);
template <>
std::optional<float> Parse(std::string_view text);
template <>
std::optional<double> Parse(std::string_view text);
template <>
std::optional<bool> Parse(std::string_view text);

}  // namespace gridlane
