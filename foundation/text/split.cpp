#include "foundation/text/split.h"

namespace gridlane {

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    for (auto piece : std::views::split(text, separator)) {
        pieces.emplace_back(piece.begin(), piece.end());
    }
    return pieces;
}

}  // namespace gridlane
