// Reports how the player was asked for consent.
#pragma once

#include "contracts/analytics/i_analytics_service.h"
#include "features/consent/app_tracking_authorization.h"

namespace gridlane {

/// What led to the question.
NAMED_ENUM(ConsentPopupTriggerSource, int, Boot, Settings, AdWatched)

/// Reports the answer to the system's question whether apps may track the player.
class AttFlowAnalyticsHandler : public IGenericAnalyticsEventPayloadHandlerWithEventName {
public:
    void SetStatus(AppTrackingAuthorization::Status status);
    void SetSource(ConsentPopupTriggerSource source) { m_source = source; }

    std::string AnalyticsEventName() const override { return "IDFA.Choice"; }
    bool SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code, AnalyticsPayload& payload) override;

private:
    bool m_consentGiven = false;
    ConsentPopupTriggerSource m_source = ConsentPopupTriggerSource::Boot;
};

/// Reports that the consent dialog was shown, or that the player is too young for it.
class CmpFlowAnalyticHandler : public IGenericAnalyticsEventPayloadHandlerWithEventName {
public:
    explicit CmpFlowAnalyticHandler(bool popupShown) : m_popupShown(popupShown) {}
    void SetSource(ConsentPopupTriggerSource source) { m_source = source; }

    std::string AnalyticsEventName() const override { return "CMP.PopUpFlow"; }
    bool SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code, AnalyticsPayload& payload) override;

private:
    bool m_popupShown;
    ConsentPopupTriggerSource m_source = ConsentPopupTriggerSource::Boot;
};

}  // namespace gridlane
