/*
 * Shows on a button how far the player has come towards the video bonus, and requests the ladder
 * screen on a press. Refreshes, changes of the advert state and the timer all end in SetVideoPips,
 * which picks the labels and decides whether another timed update is needed.
 */
#include "features/ads/screens/ui_ads_button.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "player/player.h"
#include "player/player_ads.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIAdsButton)

std::string UIAdsButton::TimeLeftText(const PlayerAds& ads) {
    TimeSpan left = ads.BonusAvailable() - Game::ServerTime();
    return Format("{0:D2}:{1:D2}:{2:D2}", left.Hours(), left.Minutes(), left.Seconds());
}

void UIAdsButton::OnClicked() {
    if (m_tutorialManger->IsStoryCompleted(TutorialStory::SecondMatch)) {
        Route(GameEventCode::ProgressiveAds_RequestProgressiveAdsScreen);
    }
}

void UIAdsButton::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    // The reference also marks that the listener has been added, so repeated refreshes don't add
    // it again.
    if (!m_playerAdsRef) {
        m_playerAdsRef = Game::Player()->PlayerAds();
        m_playerAdsRef->OnAdStateChange.Add(this, &UIAdsButton::OnPlayerAdStateChange);
    }
    SetVideoPips(m_playerAdsRef->AdState());
}

void UIAdsButton::UpdateCallback() {
    UIElement::UpdateCallback();
    // While the player waits, this notices that the bonus has become ready even if no change of
    // state is reported.
    if (m_nextVideoBonusTimerUpdate && Clock::UnscaledTime() > *m_nextVideoBonusTimerUpdate) {
        SetVideoPips(m_playerAdsRef->AdState());
    }
}

void UIAdsButton::SetVideoPips(int pipCount) {
    // There are three looks: not full shows the free label, full but not ready shows the title
    // with the timer, and full and ready shows the ready label.
    bool isFull = pipCount >= PlayerAds::kNumPipsBeforeBonus;
    bool isAwaited = isFull && !m_playerAdsRef->IsBonusReady();
    UIUtils::SetGameObjectActive(m_videoFreeLabel, !isFull);
    UIUtils::SetGameObjectActive(m_videoBonusTitleLabel, isAwaited);
    UIUtils::SetGameObjectActive(m_videoBonusTimerLabel, isAwaited);
    UIUtils::SetGameObjectActive(m_videoBonusReadyLabel, isFull && !isAwaited);
    if (isAwaited) {
        UIUtils::SetText(m_videoBonusTimerLabel, TimeLeftText(*m_playerAdsRef));
    }
    // Schedules one update ahead: at 100.0 the next comes after 101.0. Any other look clears the
    // schedule and so stops the updates.
    m_nextVideoBonusTimerUpdate = isAwaited ? std::optional(Clock::UnscaledTime() + 1) : std::nullopt;
    EnableAdButton(!isAwaited);
}

void UIAdsButton::EnableAdButton(bool enable) {
    if (m_animator) {
        m_animator->Play(enable ? kAdButtonOnStateName : kAdButtonOffStateName);
    }
    UIUtils::SetGameObjectActive(m_contextIcon, enable);
}

}  // namespace gridlane
