/*
 * Counts its own creations in the player prefs, asks for consent once there are enough, and passes
 * the answer on to the ads library.
 */
#include "spare/features/privacy_consent_component.h"

#include "features/ads/mediation/corvex_ads.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {

DESCRIBED(PrivacyConsentComponent)

void PrivacyConsentComponent::OnCreated() {
    // With the default threshold of 2, the first start stores 1 and stays quiet; the second stores
    // 2 and asks.
    m_currentSession = CorvexPlayerPrefs::GetInt(k_numSessionsKey, 0) + 1;
    CorvexPlayerPrefs::SetInt(k_numSessionsKey, m_currentSession);
    if (CanAskForConsent()) {
        AskForConsent.Raise();
    }
}

void PrivacyConsentComponent::HasGivenConsent() {
    CorvexAds::Get()->SetGDPRConsent(CorvexAds::GDPRConsent::Given);
}

void PrivacyConsentComponent::HasNotGivenConsent() {
    CorvexAds::Get()->SetGDPRConsent(CorvexAds::GDPRConsent::NotGiven);
}

}  // namespace gridlane
