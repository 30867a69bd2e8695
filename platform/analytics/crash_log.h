// Collects what the report of a crash would say: the program's log, the last events, and the player's id.
#pragma once

#include "contracts/analytics/analytics_payload.h"
#include "engine/core/members.h"
#include "platform/analytics/analytics_clients.h"

namespace gridlane {

/// It works once the app platform is known to work. Until then lines and keys are dropped; only the player's id is kept
/// for later.
class CrashLog : public Object {
public:
    struct Settings {
        bool CaptureDebugLogs = true;
        bool CaptureWarningLogs = true;
        bool CaptureErrorLogs = true;
        bool CaptureExceptions = true;
        bool CaptureAnalyticsEvents = true;

        MEMBERS(Settings, CaptureDebugLogs, CaptureWarningLogs, CaptureErrorLogs, CaptureExceptions,
                CaptureAnalyticsEvents)
    };

    CrashLog(Settings settings, std::shared_ptr<ICrashReports> reports);
    ~CrashLog() override;

    void SetUserId(const std::string& userId);
    void AddLine(const std::string& line);
    void SetKey(const std::string& key, const std::string& value);
    /// Adds an event. Each of its parameters also becomes a key of the report. `parameters` is null for an event
    /// without any.
    void AddEvent(const std::string& eventName, const AnalyticsPayload* parameters);

private:
    void OnReady();

    Settings m_settings;
    std::shared_ptr<ICrashReports> m_reports;
    bool m_firebaseCrashlyticsReady = false;
    std::string m_crashlyticsUserId;
    int m_logListener = 0;
};

}  // namespace gridlane
