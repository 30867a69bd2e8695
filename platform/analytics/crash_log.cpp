/*
 * Feeds the crash reports from the program's log, from analytics events and from std::terminate.
 * The constructor only starts the dependency check; when that succeeds, OnReady runs on the main
 * thread, attaches the log listener and the terminate handler, and sends the player's id kept
 * until then. The destructor detaches both again. The terminate handler is a plain function, so it
 * shares its state with the object through two globals.
 */
#include "platform/analytics/crash_log.h"

#include <exception>

#include "engine/core/while_alive.h"
#include "platform/corvex_core.h"
#include "platform/remote_config/firebase_check_and_fix_dependencies.h"

namespace gridlane {

namespace {

/// Called on the thread that logs.
void OnLogEvent(const LogEntry& entry, const CrashLog::Settings& settings, ICrashReports& reports) {
    // An entry whose level is switched off matches no branch and is dropped. A warning "low
    // memory" becomes the line "Warning: low memory", while exceptions are recorded as such and
    // not as lines.
    if (entry.level == LogLevel::Info && settings.CaptureDebugLogs) {
        reports.Log("Log: " + entry.message);
    } else if (entry.level == LogLevel::Warning && settings.CaptureWarningLogs) {
        reports.Log("Warning: " + entry.message);
    } else if (entry.level == LogLevel::Error && settings.CaptureErrorLogs) {
        reports.Log("Error: " + entry.message);
    } else if (entry.level == LogLevel::Exception && settings.CaptureExceptions) {
        reports.RecordException(entry.message);
    }
}

// Weak, so that this global doesn't keep the reports alive after their owners are gone.
std::weak_ptr<ICrashReports> s_reportsOfProcess;
std::terminate_handler s_terminateBefore = nullptr;

void OnUnhandledException() {
    // std::terminate can also be called with no exception in flight. The entry logged here reaches
    // the reports through the listener from OnReady, so it has to come before Flush.
    if (std::current_exception()) {
        Log::Exception("Unhandled");
    }
    if (std::shared_ptr<ICrashReports> reports = s_reportsOfProcess.lock()) {
        reports->Flush();
    }
    // A terminate handler must not return, so the one that was installed earlier gets to end the
    // program.
    s_terminateBefore();
}

}  // namespace

CrashLog::CrashLog(Settings settings, std::shared_ptr<ICrashReports> reports)
    : m_settings(settings), m_reports(std::move(reports)) {
    FirebaseCheckAndFixDependencies::StartDependencyCheck(
        [ready = WhileAlive(this, &CrashLog::OnReady)](bool areAvailable) {
            if (areAvailable) {
                CorvexCore::ExecuteOnMainThread(ready);
            } else {
                CorvexCore::LogError("CorvexAnalytics[Crashlytics]: Could not resolve all Firebase dependencies.");
            }
        });
}

CrashLog::~CrashLog() {
    // Without OnReady there is no listener to remove, and s_terminateBefore may not have been set.
    if (m_firebaseCrashlyticsReady) {
        Log::StopListening(m_logListener);
        std::set_terminate(s_terminateBefore);
    }
}

void CrashLog::OnReady() {
    // The listener runs on whichever thread logs, so it holds copies of the settings and the
    // shared pointer and doesn't touch this object.
    m_logListener = Log::Listen(
        [settings = m_settings, reports = m_reports](const LogEntry& entry) { OnLogEvent(entry, settings, *reports); });
    s_reportsOfProcess = m_reports;
    // If the handler is already in place, the stored one must stay: replacing it with
    // OnUnhandledException would make that function call itself without end.
    if (std::terminate_handler before = std::set_terminate(&OnUnhandledException); before != &OnUnhandledException) {
        s_terminateBefore = before;
    }
    // Has to be set before SetUserId, which passes the id on only when this is true.
    m_firebaseCrashlyticsReady = true;
    SetUserId(m_crashlyticsUserId);
}

void CrashLog::SetUserId(const std::string& userId) {
    m_crashlyticsUserId = userId;
    // An empty id is stored but not sent.
    if (m_firebaseCrashlyticsReady && !userId.empty()) {
        m_reports->SetUserId(userId);
    }
}

void CrashLog::AddLine(const std::string& line) {
    if (m_firebaseCrashlyticsReady) {
        m_reports->Log(line);
    }
}

void CrashLog::SetKey(const std::string& key, const std::string& value) {
    if (m_firebaseCrashlyticsReady) {
        m_reports->SetCustomKey(key, value);
    }
}

void CrashLog::AddEvent(const std::string& eventName, const AnalyticsPayload* parameters) {
    if (!m_settings.CaptureAnalyticsEvents) {
        return;
    }
    if (!parameters) {
        m_reports->Log(fmt::format("Analytics Event Push: {} -> null", eventName));
        return;
    }
    // The parameters Track = Oval and Lap = 3 give the list "Track: Oval, Lap: 3".
    std::string list;
    for (const auto& [key, value] : *parameters) {
        list.append(list.empty() ? "" : ", ").append(key).append(": ").append(value);
    }
    m_reports->Log(fmt::format("Analytics Event: {} -> {}", eventName, list));
    for (const auto& [key, value] : *parameters) {
        m_reports->SetCustomKey(key, value);
    }
}

}  // namespace gridlane
