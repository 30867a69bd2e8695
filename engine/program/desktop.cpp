/*
 * Hands addresses and messages to programs of the desktop, or to functions set in their place.
 * Open turns a page of the game into a file address, refuses unknown schemes and gives the rest to
 * the opener. When the opener fails at once, Open raises NotOpened and returns false; a failure
 * that shows later can only raise the signal.
 */
#include "engine/program/desktop.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/core/log.h"
#include "engine/program/program.h"
#include "engine/program/start_program.h"

namespace engine {

namespace {

void TellNotOpened(const std::string& address) {
    Log::Warning(fmt::format("The desktop can't open {}", address));
    Desktop::NotOpened().Raise(address);
}

bool OpenOnDesktop(const std::string& address) {
    // The callback has its own copy of the address, as it may run after Open has returned.
    return StartProgram({"xdg-open", address}, [address] { TellNotOpened(address); });
}

/// Desktops understand tags in the text, and the program that sends it understands backslashes, so both are escaped.
void NotifyOnDesktop(const std::string& title, const std::string& text) {
    std::string plain;
    for (char sign : text) {
        plain += sign == '&' ? "&amp;" : sign == '<' ? "&lt;" : sign == '\\' ? "\\\\" : std::string(1, sign);
    }
    // The two dashes end the options, so a title that begins with a dash is still taken as the
    // title.
    if (!StartProgram({"notify-send", "--app-name=Gridlane", "--", title, plain})) {
        Log::Warning("The desktop can't show notifications");
    }
}

Desktop::Notifier s_notifier;

/// The address of one of the game's own pages. Signs of the folder's name that an address may not hold are escaped.
std::string AddressOfPage(std::string_view page) {
    // Without a # the whole text names the file, and nothing is appended at the end.
    size_t part = std::min(page.find('#'), page.size());
    std::filesystem::path file = Assets::Root() / "pages" / std::filesystem::path(page.substr(0, part)).filename();
    std::string address = "file://";
    // Unsigned, because isalnum is undefined for negative values and each escaped byte must give
    // two digits: a space becomes %20.
    for (unsigned char sign : std::filesystem::absolute(file).string()) {
        bool isPlain =
            std::isalnum(sign) || std::string_view("/-_.~").find(static_cast<char>(sign)) != std::string_view::npos;
        address += isPlain ? std::string(1, static_cast<char>(sign)) : fmt::format("%{:02X}", sign);
    }
    return address.append(page.substr(part));
}

std::function<bool(const std::string&)>& Opener() {
    static std::function<bool(const std::string&)> opener = OpenOnDesktop;
    return opener;
}

}  // namespace

bool Desktop::Open(const std::string& address) {
    if (address.starts_with("pages/")) {
        return Open(AddressOfPage(address));
    }
    constexpr std::string_view kSchemes[] = {"https://", "http://", "file:///", "mailto:"};
    if (std::ranges::none_of(kSchemes, [&](std::string_view scheme) { return address.starts_with(scheme); })) {
        Log::Warning(fmt::format("Not an address to open: {}", address));
        return false;
    }
    if (!Opener()(address)) {
        TellNotOpened(address);
        return false;
    }
    Program::ExpectReturn();
    return true;
}

Signal<std::string>& Desktop::NotOpened() {
    // Never deleted, so it can still be raised while other statics are destroyed at exit.
    static auto* signal = new Signal<std::string>;
    return *signal;
}

void Desktop::SetOpener(std::function<bool(const std::string&)> opener) {
    // An empty function brings the desktop back.
    Opener() = opener ? std::move(opener) : OpenOnDesktop;
}

void Desktop::Notify(const std::string& title, const std::string& text) {
    s_notifier ? s_notifier(title, text) : NotifyOnDesktop(title, text);
}

void Desktop::SetNotifier(Notifier notifier) {
    s_notifier = std::move(notifier);
}

}  // namespace engine
