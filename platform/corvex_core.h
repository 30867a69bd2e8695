#pragma once

#include <exception>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "platform/corvex_singleton.h"

namespace gridlane {

/// The first of the platform's services: a log with channels that can be switched off, and what belongs to the program
/// as a whole. For facts about the device see DeviceFacts, for texts Localisation.
class CorvexCore : public CorvexSingleton<CorvexCore> {
    DESCRIBE(CorvexCore, CorvexSingleton<CorvexCore>, m_logChannels)
public:
    static constexpr std::string_view k_sDefaultChannel = "Default";
    static constexpr std::string_view k_sSystemChannel = "System";

    using Channels = std::initializer_list<std::string_view>;

    /// Writes a line if one of the channels is on; without channels, if "Default" is on. May be called on every thread.
    static void Log(std::string_view text, Channels channels = {});
    static void LogWarning(std::string_view text, Channels channels = {});
    /// This line goes to the remote error log as well.
    static void LogError(std::string_view text, Channels channels = {});
    static void LogException(const std::exception& exception, Channels channels = {});
    static void SystemLog(std::string_view text) { Log(text); }
    static void CorvexSystemLog(std::string_view text) { Log(text); }
    /// This is for development builds only: here it does nothing.
    static void DebugLog(std::string_view /*text*/, Channels /*channels*/ = {}) {}
    static void LogStackTrace(std::string_view title, Channels channels = {});
    /// Logs how much memory is in use; `verbose` adds a line for each loaded asset. Only the sizes of pictures are
    /// known.
    static void MemLog(std::string_view message, bool verbose);
    static void Assert(bool condition, std::string_view message);

    /// The present call stack as text: the title, then one function on each line, the innermost first. Without
    /// `newLines` they are separated by ":::".
    static std::string GetStackTrace(std::string_view title, bool newLines);

    /// Channels are on until they are switched off. Before the service exists everything is logged.
    static bool IsAnyLogChannelActive(Channels channels);
    static void SetLogChannelStatus(std::string_view name, bool active);

    /// Listeners that hear every call, also for channels that are switched off. Set them before other threads log.
    using LogListener = std::function<void(std::string_view text, Channels channels, bool active)>;
    static inline LogListener LogEvent;
    static inline LogListener LogWarningEvent;
    static inline LogListener LogErrorEvent;
    static inline std::function<void(const std::exception&, Channels channels, bool active)> LogExceptionEvent;

    /// Runs the action on the main thread at the end of the frame. May be called on every thread.
    static void ExecuteOnMainThread(std::function<void()> action);
    /// Calls the operation of that name on every component of the scene that has one.
    static void GlobalBroadcastMessage(std::string_view methodName, const Param& parameter);

    static constexpr bool IsDevelopmentBuild() { return false; }
    static bool IsSimulator();
    static constexpr bool IsIOSAndOverMinAppleSigninVersion() { return false; }
    /// The player's own folder, with a "/" at its end.
    static std::string GetGameStorageDirectory();
    static std::string GetPictureStorageDirectory();

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    struct LogChannel {
        std::string m_sName{k_sDefaultChannel};
        bool m_bActive = true;
        MEMBERS(LogChannel, m_sName, m_bActive)
    };

    std::vector<LogChannel> m_logChannels;  // from the service's template
};

}  // namespace gridlane
