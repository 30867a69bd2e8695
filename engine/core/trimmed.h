// Texts without the white space around them.
#pragma once

#include <algorithm>
#include <string_view>

namespace engine {

inline std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view kWhiteSpace = " \t\n\v\f\r";
    size_t first = std::min(text.find_first_not_of(kWhiteSpace), text.size());
    return text.substr(first, text.find_last_not_of(kWhiteSpace) + 1 - first);
}

}  // namespace engine
