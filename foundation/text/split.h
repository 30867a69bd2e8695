#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace gridlane {

/// Empty pieces count too, but an empty text has none.
std::vector<std::string> Split(std::string_view text, char separator);
/// At each of the separators. An empty text is one empty piece.
std::vector<std::string> SplitAtAny(std::string_view text, std::string_view separators);

}  // namespace gridlane
