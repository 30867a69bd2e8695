// The record of what one analytics service on this machine was told. It takes only what the player allows.
#pragma once

#include <atomic>

#include "platform/analytics/analytics_files.h"

namespace gridlane {

/// The names under which the consent dialog lists the analytics services. Services that it doesn't list follow the
/// first of them.
struct AnalyticDataProcessors {
    static constexpr const char* Amplitude = "Amplitude";
    static constexpr const char* Appsflyer = "Appsflyer";
};

class ServiceRecord {
public:
    ServiceRecord(const char* service, const char* dataProcessor, std::shared_ptr<AnalyticsFiles> files);

    /// Calls that the player doesn't allow are dropped, not kept for later. Can be called on any thread.
    void Note(const char* call, Json arguments = {}) const;
    void NoteEvent(const std::string& name, Json parameters) const;
    void NoteValue(const char* call, const std::string& name, const std::string& value) const;
    /// If the player agrees only later, the id is noted again then: without it, the events that follow would belong to
    /// nobody.
    void NoteUserId(const std::string& userId);
    void WriteNow() const { m_files->WriteNow(); }

    /// The service is refused while no tracking, full privacy or the restriction for children is on for its data
    /// processor.
    void FollowConsent();
    bool IsAllowed() const { return m_isAllowed; }
    /// Whether the service has been allowed without a break since that moment of Clock::RealTime.
    bool IsAllowedSince(double time) const { return m_isAllowed && m_allowedSince <= time; }

private:
    const char* m_service;
    const char* m_dataProcessor;
    std::shared_ptr<AnalyticsFiles> m_files;
    std::atomic<bool> m_isAllowed = false;
    double m_allowedSince = 0;
    std::string m_userId;
};

}  // namespace gridlane
