/*
 * Fills the payloads of the two consent events. The source, the choice and the popup flag come
 * from the handler's own fields, so they must be set before the event is sent; the age group is
 * asked of the ConsentManager when the payload is built.
 */
#include "features/consent/consent_analytics.h"

#include "features/consent/consent_manager.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {

void AttFlowAnalyticsHandler::SetStatus(AppTrackingAuthorization::Status status) {
    // Only Authorized counts as consent: Denied, Restricted and NotDetermined are all reported as
    // "opt out".
    m_consentGiven = status == AppTrackingAuthorization::Status::ATTrackingManagerAuthorizationStatusAuthorized;
}

bool AttFlowAnalyticsHandler::SetPayload(AnalyticsCollector&, AnalyticsEventCode, AnalyticsPayload& payload) {
    payload.Add("Choice", m_consentGiven ? "opt in" : "opt out");
    payload.Add("Source", ToText(m_source));
    payload.Add("AgeSegment", std::string(ToAgeGroupUIString(ConsentManager::Get()->SelectedAgeGroup())));
    return true;
}

bool CmpFlowAnalyticHandler::SetPayload(AnalyticsCollector&, AnalyticsEventCode, AnalyticsPayload& payload) {
    Ref<ConsentManager> consent = ConsentManager::Get();
    // Only read here, with 0 if nothing is stored; reporting doesn't raise the count.
    payload.Add("Count", std::to_string(CorvexPlayerPrefs::GetInt("CMPSeenCount", 0)));
    payload.Add("Source", ToText(m_source));
    payload.Add("FlowRegion", ToText(consent->GetConsentRegion()));
    payload.Add("PopUpShown", m_popupShown ? "True" : "False");
    payload.Add("AgeSegment", std::string(ToAgeGroupUIString(consent->SelectedAgeGroup())));
    return true;
}

}  // namespace gridlane
