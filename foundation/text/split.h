#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace gridlane {

/// Empty pieces count too, but an empty text has none.
std::vector<std::string> Split(std::string_view text, char separator);

}  // namespace gridlane
