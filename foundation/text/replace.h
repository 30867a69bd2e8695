#pragma once

#include <string>
#include <string_view>

namespace gridlane {

/// Replaces all occurrences from left to right. Text that was put in isn't searched again.
std::string ReplaceAll(std::string text, std::string_view what, std::string_view by);

}  // namespace gridlane
