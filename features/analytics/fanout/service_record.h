// What one analytics service on this machine has been told, as far as the player lets it listen.
#pragma once

#include <atomic>

#include "platform/analytics/analytics_files.h"

namespace gridlane {

/// The names under which the consent dialog lists analytics services. Those that it doesn't list follow the first.
struct AnalyticDataProcessors {
    static constexpr const char* Amplitude = "Amplitude";
    static constexpr const char* Appsflyer = "Appsflyer";
};

class ServiceRecord {
public:
    ServiceRecord(const char* service, const char* dataProcessor, std::shared_ptr<AnalyticsFiles> files);

    /// What is refused is dropped, not kept for later. Callable on every thread.
    void Note(const char* call, Json arguments = {}) const;
    void NoteEvent(const std::string& name, Json parameters) const;
    void NoteValue(const char* call, const std::string& name, const std::string& value) const;
    /// Is noted again when the player agrees later: without it nothing that follows would belong to anybody.
    void NoteUserId(const std::string& userId);
    void WriteNow() const { m_files->WriteNow(); }

    /// Refused while no tracking, full privacy or the restriction for children is on for its data processor.
    void FollowConsent();
    bool IsAllowed() const { return m_isAllowed; }
    /// Whether it has been so without a break since that moment of Clock::RealTime.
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
