#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace gridlane {

/// Splits the text at each separator. Empty pieces count too, but an empty text gives no piece.
std::vector<std::string> Split(std::string_view text, char separator);
/// Splits the text at every character of `separators`. An empty text gives one empty piece.
std::vector<std::string> SplitAtAny(std::string_view text, std::string_view separators);

}  // namespace gridlane
