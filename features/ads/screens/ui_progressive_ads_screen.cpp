/*
 * Hands the screen's callbacks to the controller that arrives in the refresh parameter, after
 * ScreenBase has handled them; only the refresh lets the controller fill the screen first. Until a
 * controller has arrived, the callbacks do no more than the base class.
 */
#include "features/ads/screens/ui_progressive_ads_screen.h"

namespace gridlane {

DESCRIBED(UIProgressiveAdsScreen)

void UIProgressiveAdsScreen::OnRefreshContent(const Param& parameter) {
    // A parameter without a controller keeps the earlier one, but doesn't ask it to fill the
    // screen again.
    if (auto controller = parameter.Share<IUIProgressiveAdsScreenController>()) {
        m_controller = controller;
        m_controller->RefreshUI(*this);
    }
    ScreenBase::OnRefreshContent(parameter);
}

void UIProgressiveAdsScreen::UpdateCallback() {
    ScreenBase::UpdateCallback();
    if (m_controller) {
        m_controller->UpdateCallback(*this);
    }
}

void UIProgressiveAdsScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    if (m_controller) {
        m_controller->OnWillTransitionIn(*this);
    }
}

void UIProgressiveAdsScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    if (m_controller) {
        m_controller->OnHasTransitionedOut(*this);
    }
}

}  // namespace gridlane
