// Values from texts that people or files wrote.
#pragma once

#include <optional>
#include <string_view>

namespace gridlane {

/// None unless the whole text is such a value; white space around it doesn't count. T is int32_t, int64_t, float,
/// double or bool. Numbers may have a sign, and those with decimals commas between their thousands. A bool is "true" or
/// "false" in any case.
template <class T>
std::optional<T> Parse(std::string_view text);

}  // namespace gridlane
