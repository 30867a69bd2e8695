// The remote error log: what goes wrong on players' machines, as lines of JSON.
#pragma once

#include <unordered_map>

#include "engine/core/date_time.h"
#include "engine/core/json.h"
#include "foundation/log/log_connection.h"

namespace gridlane {

/// May be used on every thread. What can't be sent is dropped: nobody waits for this log or hears of its failures.
class Rapid7LogHandler {
public:
    struct Endpoint {
        std::string host{};   // empty: the log stays off
        std::string token{};  // identifies the account; 36 characters
        uint16_t port = 10000;
    };

    /// The game's own log, which goes where the settings say. It is created on first use.
    static Rapid7LogHandler& Instance();

    explicit Rapid7LogHandler(Endpoint endpoint);

    /// Facts that every entry carries, in the order in which they were first set.
    void SetUID(const std::string& uid) { SetFact("uid", uid); }
    void SetAppVersion(const std::string& version) { SetFact("appVersion", version); }
    void SetPlatform(const std::string& platform) { SetFact("platform", platform); }
    void SetServerEnvironment(const std::string& environment) { SetFact("env", environment); }

    /// Sends an entry. The same one again within ten seconds is only counted; the next one that is sent says how often.
    void LogError(const std::string& section, const std::string& message);
    void LogExceptionTrace(const std::string& section, const std::string& message, const std::string& stackTrace);
    /// Must be called inside the catch block, where the stack of the throw is known.
    void LogException(const std::string& section, const std::exception& exception);
    void LogException(const std::exception& exception) { LogException("", exception); }

    /// Whether entries can be sent now. If not, it begins to connect.
    bool CheckConnection() { return m_connection.Check(); }
    void Cleanup() { m_connection.Close(); }

private:
    struct LogEntriesSpamTracker {
        int m_timesSent = 1;  // how often it came since it was last sent, that time included
        DateTime m_lastSent{};
    };

    void SetFact(const char* key, const std::string& value);
    void SendLogToLogEntries(const std::string& section, const std::string& type, const std::string& message,
                             const std::string* stackTrace);

    const std::string m_token;
    LogConnection m_connection;
    std::mutex m_mutex;  // guards all that follows
    std::unordered_map<uint32_t, LogEntriesSpamTracker> m_spamTracker;
    Json m_cachedDefaultLogPayload = Json::object();
};

}  // namespace gridlane
