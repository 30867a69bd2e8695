// How a tool answers to --help, to arguments that it doesn't understand, and to errors.
#pragma once

#include <errno.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <span>
#include <string_view>

namespace gridlane {

/// Takes the place of the abort that an exception leads to which nothing catches.
[[noreturn]] inline void EndWithError() {
    try {
        if (std::exception_ptr error = std::current_exception()) {
            std::rethrow_exception(error);
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", program_invocation_short_name, error.what());
        std::fflush(nullptr);
        std::_Exit(1);
    } catch (...) {
    }
    std::abort();
}

/// Call it first, before the tool changes anything: it ends the program with the usage if that is asked for, if the
/// number of arguments is wrong, or if one is an option that the usage doesn't name. From then on, an error that the
/// tool doesn't catch, such as a folder in which it can't write, ends it with the reason.
inline void MindUsage(int count, char** arguments, int fewest, int most, std::string_view usage) {
    std::set_terminate(&EndWithError);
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
