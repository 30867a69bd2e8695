#pragma once

#include <string>
#include <string_view>

namespace gridlane {

/// All occurrences, from left to right; what was put in is not looked at again.
std::string ReplaceAll(std::string text, std::string_view what, std::string_view by);

}  // namespace gridlane
