// Where the whole game reports errors: they are written to the program's log and sent to the remote one.
#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/core/log.h"

namespace gridlane {

/// The log names the calling method, unless another one is given.
///
///     DebugUtils::LogError(this, "Card not found");
class DebugUtils {
public:
    template <class T>
    static void LogError(const T* object, std::string_view message, std::string_view method = __builtin_FUNCTION()) {
        LogErrorOf(typeid(*object), message, method);
    }
    static void LogErrorFromStatic(std::string_view message, std::string_view method = __builtin_FUNCTION());
    /// The same for other threads than the main one.
    template <class T>
    static void LogErrorFromThread(const T* object, std::string_view message,
                                   std::string_view method = __builtin_FUNCTION()) {
        LogErrorOf(typeid(*object), InThread(message), method);
    }

    /// Reports a condition that doesn't hold, to the remote log only.
    template <class T>
    static void Assert(const T* object, bool condition, std::string_view message,
                       std::string_view method = __builtin_FUNCTION()) {
        if (!condition) {
            AssertFailed(typeid(*object), message, method);
        }
    }
    template <class T>
    static void AssertFromThread(const T* object, bool condition, std::string_view message,
                                 std::string_view method = __builtin_FUNCTION()) {
        if (!condition) {
            AssertFailed(typeid(*object), InThread(message), method);
        }
    }

    /// Starts the remote log with the facts that all its entries carry. From here on, exceptions are sent to it as
    /// well.
    static void InitRapid7(const std::string& platform, const std::string& appVersion, const std::string& hostType);
    static bool IsRapid7Initialised();
    static void SetRapid7UserID(const std::string& userId);
    static void CloseRapid7();

private:
    static void LogErrorOf(const std::type_info& type, std::string_view message, std::string_view method);
    static void AssertFailed(const std::type_info& type, std::string_view message, std::string_view method);
    static std::string InThread(std::string_view message);
    static void OnLogCallback(const LogEntry& entry);
};

}  // namespace gridlane
