#pragma once

#include <string_view>

namespace engine {

/// The text without the white space at its ends.
inline std::string_view Trimmed(std::string_view text) {
    size_t first = text.find_first_not_of(" \t\n");
    if (first == std::string_view::npos) {
        return {};
    }
    return text.substr(first, text.find_last_not_of(" \t\n") - first + 1);
}

}  // namespace engine
