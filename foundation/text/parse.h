// Reads values from texts that people or files wrote.
#pragma once

#include <optional>
#include <string_view>

namespace gridlane {

/// The value, if the whole text is one; white space around it doesn't count. T is int32_t, int64_t, float, double, bool
/// or GUID. Numbers may have a sign, and those with decimals may have commas between their thousands. A bool is "true"
/// or "false" in upper or lower case.
template <class T>
std::optional<T> Parse(std::string_view text);

}  // namespace gridlane
