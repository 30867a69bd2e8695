/*
 * Plays one banner as a small state machine. Run fills in the texts and starts the opening, then
 * OnFrame adds up the time and leads from opening through display to closing. Enter makes each
 * change of state and sets the time for the new one. At the end it hides the banner, empties the
 * config and reports back through the callback given to Run.
 */
#include "features/home/banners/ui_banner_notification.h"

#include <cmath>

#include "contracts/analytics/i_analytics_service.h"
#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/local_text.h"
#include "ui/widgets/adjusters/rect_adjusters.h"

namespace gridlane {

DESCRIBED(UIBannerNotification)

void UIBannerNotification::Run(BannerNotificationConfig config, Timing timing, std::function<void()> onComplete) {
    m_config = std::move(config);
    m_timing = timing;
    m_onCompleteCallback = std::move(onComplete);

    m_rootDisplayObject->SetActive(true);
    m_bannerSourceText->SetText(m_config.LocalisedSourceString);
    m_messageText->SetText(m_config.Message);
    m_buttonPanelRoot->SetActive(m_config.ButtonCallback != nullptr);
    m_progressBarSubRoot->SetActive(HasProgress());
    m_progressCompletePanel->SetActive(false);
    if (HasProgress()) {
        ShowProgress(0);
    }
    SetOpening(0);
    Enter(BannerState::TransitionIn);
    if (m_config.BannerViewedAnalytic) {
        m_analyticsService->SendAnalytic(*m_config.BannerViewedAnalytic);
    }
}

void UIBannerNotification::ForceTransitionOut() {
    if (m_bannerState == BannerState::Display) {
        Enter(BannerState::TransitionOut);
    } else if (m_bannerState == BannerState::TransitionIn) {
        // Closes from where the opening has got to, without a jump. With a transition of 0.5
        // seconds, 0.2 seconds in, the share is 0.4. Closing then starts at 0.3 seconds, and 1 -
        // 0.3 / 0.5 is 0.4 again.
        Enter(BannerState::TransitionOut, m_timing.transitionSeconds - m_stateTime);
    }
}

void UIBannerNotification::Enter(BannerState state, float stateTime) {
    m_bannerState = state;
    m_stateTime = stateTime;
    m_goToButton->SetInteractable(state == BannerState::Display);
    if (state == BannerState::None) {
        // The state is None and the config is gone before the callback runs, so its receiver finds
        // a finished banner. The callback must not be empty, as calling an empty std::function
        // throws.
        m_rootDisplayObject->SetActive(false);
        m_config = {};
        m_onCompleteCallback();
    }
}

void UIBannerNotification::OnFrame() {
    m_stateTime += Clock::FrameTime();
    float transition = m_stateTime / m_timing.transitionSeconds;
    switch (m_bannerState) {
        case BannerState::None:
            break;
        case BannerState::TransitionIn:
            SetOpening(transition);
            if (transition >= 1) {
                Enter(BannerState::Display);
            }
            break;
        case BannerState::Display:
            if (HasProgress()) {
                // With 2.5 seconds of display, the bar moves for 1.25 seconds. The cap at exactly
                // 1 matters, because ShowProgress compares `way` with 1 to show the tick.
                ShowProgress(std::min(m_stateTime / (m_timing.displaySeconds / 2), 1.0f));
            }
            if (m_stateTime >= m_timing.displaySeconds) {
                Enter(BannerState::TransitionOut);
            }
            break;
        case BannerState::TransitionOut:
            SetOpening(1 - transition);
            if (transition >= 1) {
                Enter(BannerState::None);
            }
    }
}

void UIBannerNotification::SetOpening(float share) {
    m_rootDisplayObject->GetRect()->SetPivot({0.5f, TweenUtils::SineCurve(share)});  // slides down from the upper edge
}

void UIBannerNotification::ShowProgress(float way) {
    // From 2 to 5 with a target of 5, half the way gives 3.5: the text rounds to "4/5", and the
    // bar is filled to 0.7. At the end the tick replaces the bar.
    float value =
        std::lerp(static_cast<float>(m_config.ProgressStart), static_cast<float>(m_config.ProgressFinish), way);
    m_fillbarText->SetText(LocalText::Format("{0}/{1}", static_cast<int>(std::nearbyint(value)), m_config.Target));
    m_fillBarImage->SetFillAmount(m_config.Target > 0 ? std::min(value / static_cast<float>(m_config.Target), 1.0f)
                                                      : 1);
    bool isComplete = way == 1 && m_config.ProgressFinish == m_config.Target;
    m_progressBarSubRoot->SetActive(!isComplete);
    m_progressCompletePanel->SetActive(isComplete);
}

void UIBannerNotification::OnGoToClicked() {
    // Calls a copy, so the function stays alive even if the call leads to m_config being replaced.
    if (std::function<void()> callback = m_config.ButtonCallback) {
        callback();
    }
}

}  // namespace gridlane
