/*
 * Sends each message to spdlog first and then to the listeners, which are kept under rising
 * numbers behind one mutex. Exception collects the type, text and stack of the exception being
 * handled and passes them to Write like any other message.
 */
#include "engine/core/log.h"

#include <spdlog/spdlog.h>

#include <mutex>

#include "engine/core/describe.h"
#include "engine/core/stack.h"

namespace engine {

namespace {

struct Listeners {
    std::mutex mutex;
    int last = 0;
    // Sorted by number, which is the order of arrival. Shared, so a listener removed during its
    // call lives until that call ends.
    std::map<int, std::shared_ptr<Log::Listener>> byNumber;
};

/// Never destroyed: threads may log until the process ends.
Listeners& AllListeners() {
    static auto* listeners = new Listeners;
    return *listeners;
}

}  // namespace

void Log::Write(LogLevel level, std::string_view message, std::string stack) {
    // Indexed by the value of LogLevel, so it must keep that order.
    constexpr spdlog::level::level_enum kLevels[] = {spdlog::level::info, spdlog::level::warn, spdlog::level::err,
                                                     spdlog::level::err};
    std::string_view separator = stack.empty() ? "" : "\n";
    spdlog::log(kLevels[static_cast<int>(level)], "{}{}{}", message, separator, stack);

    std::vector<std::shared_ptr<Listener>> listeners;
    {
        // Copies the list so that no lock is held during the calls: a listener may stop listening
        // without a deadlock, but one just removed on another thread may be called once more.
        std::lock_guard lock(AllListeners().mutex);
        for (const auto& [number, listener] : AllListeners().byNumber) {
            listeners.push_back(listener);
        }
    }
    if (listeners.empty()) {
        return;
    }
    LogEntry entry{level, std::string(message), std::move(stack)};
    for (const auto& listener : listeners) {
        try {
            (*listener)(entry);
        } catch (...) {
            spdlog::error("A listener of the log failed");  // not to the listeners, which would fail again
        }
    }
}

void Log::Exception(std::string_view where) {
    std::string what = "unknown exception";
    std::string stack = StackOfCurrentException();
    try {
        // Throws again to learn the type; with no exception being handled this ends the program.
        throw;
    } catch (const std::exception& error) {
        what = TypeName(typeid(error)) + ": " + error.what();
    } catch (...) {
    }
    Write(LogLevel::Exception, where.empty() ? what : fmt::format("{}: {}", where, what), std::move(stack));
}

int Log::Listen(Listener listener) {
    std::lock_guard lock(AllListeners().mutex);
    AllListeners().byNumber[++AllListeners().last] = std::make_shared<Listener>(std::move(listener));
    return AllListeners().last;
}

void Log::StopListening(int listener) {
    std::lock_guard lock(AllListeners().mutex);
    AllListeners().byNumber.erase(listener);
}

}  // namespace engine
