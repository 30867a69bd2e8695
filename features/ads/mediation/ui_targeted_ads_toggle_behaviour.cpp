/*
 * On a refresh, asks the helper for the consent and turns the toggle on for DontLimitDataUse and
 * off for any other answer but None.
 */
#include "features/ads/mediation/ui_targeted_ads_toggle_behaviour.h"

namespace gridlane {

DESCRIBED(UITargetedAdsToggleBehaviour)

void UITargetedAdsToggleBehaviour::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    TargetedAdsConsent consent = m_targetedAdsHelper->Consent();
    if (consent != TargetedAdsConsent::None) {
        m_toggle->SetOnSilently(consent == TargetedAdsConsent::DontLimitDataUse);
    }
}

}  // namespace gridlane
