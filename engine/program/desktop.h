// What the program asks of the desktop that it runs on.
#pragma once

#include <functional>
#include <string>

#include "engine/core/signal.h"

namespace engine {

class Desktop {
public:
    /// Shows a web page (http, https), a file (file) or a new message (mailto) in the program that the person uses for
    /// it. "pages/terms.html" is one of the game's own pages, in data/pages. Returns false for any other address, and
    /// when it is clear at once that the desktop has no such program; else see NotOpened.
    static bool Open(const std::string& address);
    /// Raised with an address for which the desktop turns out to have no program. That may be some time after Open.
    static Signal<std::string>& NotOpened();

    /// For tests: receives the addresses instead of the desktop.
    static void SetOpener(std::function<bool(const std::string& address)> opener);

    /// A short message that the desktop shows beside all windows.
    static void Notify(const std::string& title, const std::string& text);
    /// For tests: receives the messages instead of the desktop.
    using Notifier = std::function<void(const std::string& title, const std::string& text)>;
    static void SetNotifier(Notifier notifier);
};

}  // namespace engine
