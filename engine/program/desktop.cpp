#include "engine/program/desktop.h"

#include <fmt/format.h>
#include <spawn.h>
#include <sys/wait.h>

#include <algorithm>
#include <thread>

#include "engine/core/log.h"
#include "engine/program/program.h"

namespace engine {

namespace {

/// The address is one argument of its own: no shell reads it.
bool OpenOnDesktop(const std::string& address) {
    const char* arguments[] = {"xdg-open", address.c_str(), nullptr};
    pid_t opener = 0;
    if (::posix_spawnp(&opener, arguments[0], nullptr, nullptr, const_cast<char**>(arguments), environ) != 0) {
        Log::Warning(fmt::format("The desktop can't open {}", address));
        return false;
    }
    std::thread([opener] { ::waitpid(opener, nullptr, 0); }).detach();
    return true;
}

std::function<bool(const std::string&)>& Opener() {
    static std::function<bool(const std::string&)> opener = OpenOnDesktop;
    return opener;
}

}  // namespace

bool Desktop::Open(const std::string& address) {
    constexpr std::string_view kSchemes[] = {"https://", "http://", "file:///", "mailto:"};
    if (std::ranges::none_of(kSchemes, [&](std::string_view scheme) { return address.starts_with(scheme); })) {
        Log::Warning(fmt::format("Not an address to open: {}", address));
        return false;
    }
    Program::ExpectReturn();
    return Opener()(address);
}

void Desktop::SetOpener(std::function<bool(const std::string&)> opener) {
    Opener() = opener ? std::move(opener) : OpenOnDesktop;
}

}  // namespace engine
