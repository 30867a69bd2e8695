/*
 * Turns the answer about adverts into a setting of the targeted ads helper and closes the popup. A
 * click and an unattended answer both go through OnYesClicked or OnNoClicked, so they have the
 * same effects.
 */
#include "features/home/popups/targeted_ads_popup.h"

#include "engine/program/clock.h"
#include "engine/program/desktop.h"
#include "features/consent/unattended_answers.h"

namespace gridlane {

DESCRIBED(UITargetedAdsPopup)

void UITargetedAdsPopup::OnHasTransitionedIn() {
    UIYesNoPopup::OnHasTransitionedIn();
    m_askedAt = Clock::RealTime();
}

void UITargetedAdsPopup::UpdateCallback() {
    UIYesNoPopup::UpdateCallback();
    // Until the transition has ended, m_askedAt doesn't hold the time of this showing, so it can't
    // be judged yet.
    if (HasTransitionedIn() && UnattendedAnswers::AreDue(m_askedAt)) {
        if (UnattendedAnswers::Current().allowsTargetedAds) {
            OnYesClicked();
        } else {
            OnNoClicked();
        }
    }
}

void UITargetedAdsPopup::OnYesClicked() {
    // The handlers of ClickedResult run within this call, before the helper knows the answer, so
    // they have to rely on their argument.
    UIYesNoPopup::OnYesClicked();
    m_targetedAdsHelper->DontLimitDateUse();
    m_screenManager->ClosePopup(this, true);
}

void UITargetedAdsPopup::OnNoClicked() {
    UIYesNoPopup::OnNoClicked();
    m_targetedAdsHelper->LimitDataUse();
    m_screenManager->ClosePopup(this, true);
}

void UITargetedAdsPopup::OnPcpPolicyUrlClick() {
    Desktop::Open(m_privacyAndCookiesPolicyUrl);
}

}  // namespace gridlane
