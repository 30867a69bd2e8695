// How a tool answers to --help, and to arguments that it doesn't understand.
#pragma once

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <span>
#include <string_view>

namespace gridlane {

/// Call it first, before the tool changes anything: it ends the program with the usage if that is asked for, if the
/// number of arguments is wrong, or if one is an option that the usage doesn't name.
inline void MindUsage(int count, char** arguments, int fewest, int most, std::string_view usage) {
    std::span given(arguments + 1, arguments + count);
    bool isAsked = std::ranges::any_of(given, [](std::string_view word) { return word == "--help"; });
    bool isUnknown = std::ranges::any_of(
        given, [&](std::string_view word) { return word.starts_with("--") && usage.find(word) == usage.npos; });
    if (isAsked || isUnknown || count - 1 < fewest || count - 1 > most) {
        std::fwrite(usage.data(), 1, usage.size(), isAsked ? stdout : stderr);
        std::exit(isAsked ? 0 : 2);
    }
}

}  // namespace gridlane
