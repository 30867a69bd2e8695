/*
 * Cuts texts into pieces that are copies, independent of the source. Neighbouring separators
 * aren't merged: "a,,b" gives three pieces, the middle one empty.
 */
#include "foundation/text/split.h"

namespace gridlane {

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    for (auto piece : std::views::split(text, separator)) {
        pieces.emplace_back(piece.begin(), piece.end());
    }
    return pieces;
}

std::vector<std::string> SplitAtAny(std::string_view text, std::string_view separators) {
    std::vector<std::string> pieces;
    for (size_t end = text.find_first_of(separators); end != std::string_view::npos;
         end = text.find_first_of(separators)) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + 1);
    }
    // What is left behind the last separator is a piece too, even if empty, so n separators give n
    // + 1 pieces.
    pieces.emplace_back(text);
    return pieces;
}

}  // namespace gridlane
