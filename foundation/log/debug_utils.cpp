/*
 * Gives errors a section and the name of the calling method, then passes them on. Ordinary errors
 * go to the local and the remote log, failed assertions only to the remote one. Exceptions arrive
 * through a log listener, which InitRapid7 registers once.
 */
#include "foundation/log/debug_utils.h"

#include "foundation/log/rapid7_log_handler.h"
#include "foundation/thread_number.h"

namespace gridlane {

namespace {

std::atomic<bool> s_initialised = false;

/// The class's own name: "CardRecord" for gridlane::CardRecord.
std::string ClassName(const std::type_info& type) {
    std::string name = TypeName(type);
    // The search for the last colon starts at the first '<', so gridlane::Averager<glm::vec2>
    // gives "Averager<glm::vec2>". Without a colon, npos + 1 is 0 and the whole name stays.
    return name.substr(name.rfind(':', name.find('<')) + 1);
}

void Report(const std::string& section, std::string_view message, std::string_view method) {
    std::string text = fmt::format("{} - {}", method, message);
    // The local line reads like "[CardRecord]::Load - Card not found"; the remote log takes the
    // section separately.
    Log::Error(fmt::format("[{}]::{}", section, text));
    Rapid7LogHandler::Instance().LogError(section, text);
}

}  // namespace

void DebugUtils::LogErrorOf(const std::type_info& type, std::string_view message, std::string_view method) {
    Report(ClassName(type), message, method);
}

void DebugUtils::LogErrorFromStatic(std::string_view message, std::string_view method) {
    Report("static_call", message, method);
}

void DebugUtils::AssertFailed(const std::type_info& type, std::string_view message, std::string_view method) {
    Rapid7LogHandler::Instance().LogError(ClassName(type), fmt::format("{} - {}", method, message));
}

std::string DebugUtils::InThread(std::string_view message) {
    return fmt::format("{} in thread {}", message, ThreadNumber());
}

void DebugUtils::InitRapid7(const std::string& platform, const std::string& appVersion, const std::string& hostType) {
    Rapid7LogHandler& handler = Rapid7LogHandler::Instance();
    handler.SetPlatform(platform);
    handler.SetAppVersion(appVersion);
    handler.SetServerEnvironment(hostType);
    // The exchange returns the old value, so only one call registers the listener, even with
    // several threads. Later calls just update the facts.
    if (!s_initialised.exchange(true)) {
        Log::Listen(&OnLogCallback);
    }
}

bool DebugUtils::IsRapid7Initialised() {
    return s_initialised;
}

void DebugUtils::SetRapid7UserID(const std::string& userId) {
    Rapid7LogHandler::Instance().SetUID(userId);
}

void DebugUtils::CloseRapid7() {
    // The listener stays registered, and a later entry may open the connection again.
    Rapid7LogHandler::Instance().Cleanup();
}

void DebugUtils::OnLogCallback(const LogEntry& entry) {
    // Only exceptions pass here, since Report sends its errors to the remote log itself.
    if (entry.level == LogLevel::Exception) {
        Rapid7LogHandler::Instance().LogExceptionTrace("", entry.message, entry.stack);
    }
}

}  // namespace gridlane
