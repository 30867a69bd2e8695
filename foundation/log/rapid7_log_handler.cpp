/*
 * Turns errors and exceptions into JSON lines and hands them to the log connection.
 * SendLogToLogEntries is the common path: it checks the connection, holds back repeats, then
 * merges the entry with the stored facts. The mutex guards facts and repeat counters, while the
 * connection has its own lock.
 */
#include "foundation/log/rapid7_log_handler.h"

#include "engine/core/file.h"
#include "engine/core/stack.h"
#include "engine/program/clock.h"

namespace gridlane {

namespace {

constexpr TimeSpan kSpamWindow = TimeSpan::FromTicks(10 * TimeSpan::kTicksPerSecond);

Rapid7LogHandler::Endpoint EndpointFromSettings() {
    constexpr char kFile[] = "data/settings/remote_log.json";
    try {
        // Without a file the empty object gives an empty host, which leaves the log off.
        Json settings = ParseJson(File::Read(kFile).value_or("{}"));
        return {settings.value("host", ""), settings.value("token", ""), settings.value("port", uint16_t{10000})};
    } catch (...) {
        Log::Exception(kFile);
        return {};
    }
}

}  // namespace

Rapid7LogHandler& Rapid7LogHandler::Instance() {
    // Never deleted.
    static auto* instance = new Rapid7LogHandler(EndpointFromSettings());  // threads may log until the process ends
    return *instance;
}

Rapid7LogHandler::Rapid7LogHandler(Endpoint endpoint)
    : m_token(std::move(endpoint.token)), m_connection(m_token.empty() ? "" : std::move(endpoint.host), endpoint.port) {
    CheckConnection();
}

void Rapid7LogHandler::SetFact(const char* key, const std::string& value) {
    std::lock_guard lock(m_mutex);
    m_cachedDefaultLogPayload[key] = value;
}

void Rapid7LogHandler::LogError(const std::string& section, const std::string& message) {
    SendLogToLogEntries(section, "Error", message, nullptr);
}

void Rapid7LogHandler::LogExceptionTrace(const std::string& section, const std::string& message,
                                         const std::string& stackTrace) {
    SendLogToLogEntries(section, "Exception", message, &stackTrace);
}

void Rapid7LogHandler::LogException(const std::string& section, const std::exception& exception) {
    LogExceptionTrace(section, exception.what(), StackOfCurrentException());
}

void Rapid7LogHandler::SendLogToLogEntries(const std::string& section, const std::string& type,
                                           const std::string& message, const std::string* stackTrace) {
    // Comes before the repeat check, so an entry dropped for lack of a connection isn't remembered
    // as sent.
    if (!CheckConnection()) {
        return;
    }
    std::lock_guard lock(m_mutex);
    // The stack isn't part of the key, so the same message with another stack counts as a repeat.
    auto key = static_cast<uint32_t>(std::hash<std::string>()(section + type + message));
    auto [tracker, isNew] = m_spamTracker.try_emplace(key);
    DateTime now = Clock::UtcNow();
    if (!isNew && tracker->second.m_lastSent + kSpamWindow > now) {
        ++tracker->second.m_timesSent;
        return;
    }
    Json record = m_cachedDefaultLogPayload;
    record["section"] = section;
    record["type"] = type;
    record["log"] = message;
    if (stackTrace) {
        record["stack"] = *stackTrace;
    }
    // An entry sent at 0 s and repeated at 3 s and 8 s has a count of 3. The next one, at 12 s,
    // goes out with "3" and starts again at 1.
    record["num"] = std::to_string(tracker->second.m_timesSent);
    // The token stands directly before the JSON, and the line break ends the entry.
    m_connection.Send(m_token + JsonText(record) + "\n");
    tracker->second = {.m_timesSent = 1, .m_lastSent = now};
}

}  // namespace gridlane
