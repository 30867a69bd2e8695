// The program's one log. Every line may also be heard by listeners, such as the remote error log.
#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/enum_type.h"

namespace engine {

NAMED_ENUM(LogLevel, int, Info, Warning, Error, Exception)

struct LogEntry {
    LogLevel level;
    std::string message;
    std::string stack;  // only set for exceptions
};

/// May be called on every thread. Listeners are called on the thread that logs, in the order in which they came.
class Log {
public:
    static void Info(std::string_view message) { Write(LogLevel::Info, message); }
    static void Warning(std::string_view message) { Write(LogLevel::Warning, message); }
    static void Error(std::string_view message) { Write(LogLevel::Error, message); }
    /// Inside a catch block: logs the exception being handled with the stack of its throw. `where` says what failed.
    static void Exception(std::string_view where = "");

    using Listener = std::function<void(const LogEntry&)>;
    /// Returns the number by which StopListening knows the listener.
    static int Listen(Listener listener);
    static void StopListening(int listener);

private:
    static void Write(LogLevel level, std::string_view message, std::string stack = "");
};

}  // namespace engine
