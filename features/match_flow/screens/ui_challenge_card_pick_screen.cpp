/*
 * Lets the player drag one card onto a challenge slot, then moves on to the race screen. The drag
 * events darken and clear the screen through a fade routine, while a drop on the slot selects the
 * card in the match and starts the delayed switch. m_cardWasDropped ties the two together: the
 * card panel stays open at the end of a drag only if the drop was reported before it.
 */
#include "features/match_flow/screens/ui_challenge_card_pick_screen.h"

#include "cards/card_drop_data.h"
#include "contracts/game/game.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/match_flow/picking/ui_challenge_card_slot.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "foundation/maths/curve_utils.h"
#include "match/engine/match.h"
#include "match/races/challenge_data.h"
#include "ui/framework/camera_blur.h"
#include "ui/framework/screen_cameras.h"

namespace gridlane {

DESCRIBED(UIChallengeCardPickScreen)

void UIChallengeCardPickScreen::OnRefreshContent(const Param& parameter) {
    UIChallengeCardPickScreenBase::OnRefreshContent(parameter);
    m_vignette->Owner().SetActive(false);
    UIChallengeScreenUtil::RouteAppropriateEvent();
}

void UIChallengeCardPickScreen::OnWillTransitionIn() {
    UIChallengeCardPickScreenBase::OnWillTransitionIn();
    m_lensFlare->SetActive(true);
    Listen({UIEventCode::Card_BeginDrag}, &UIChallengeCardPickScreen::OnCardBeginDrag);
    Listen({UIEventCode::Card_EndDrag}, &UIChallengeCardPickScreen::OnCardEndDrag);
    Listen({UIEventCode::Card_Dropped}, &UIChallengeCardPickScreen::OnCardDropped);
}

void UIChallengeCardPickScreen::OnHasTransitionedIn() {
    UIChallengeCardPickScreenBase::OnHasTransitionedIn();
    // With challenge ID 0 and no selected event, no track is requested here.
    if (m_matchEngine->CurrentChallengeID() > 0 || m_matchEngine->SelectedEvent()) {
        Route(UIEventCode::Track_Load, m_matchEngine->CurrentChallenge());
    }
}

void UIChallengeCardPickScreen::OnWillTransitionOut() {
    UIChallengeCardPickScreenBase::OnWillTransitionOut();
    m_lensFlare->SetActive(false);
    // A fade still under way would set the darkness and blur again on its next frame, after they
    // have been cleared below.
    StopRoutine(m_vignetteFade);
    ShowVignette(0);  // the blur belongs to a camera that all screens share
}

void UIChallengeCardPickScreen::OnCardBeginDrag() {
    // Each drag starts undecided, or a drop from an earlier one would keep the panel open.
    m_cardWasDropped = false;
    Route(UIEventCode::ChallengeCardPanel_Show);
    ShowDragging(true);
}

void UIChallengeCardPickScreen::OnCardEndDrag() {
    if (!m_cardWasDropped) {
        Route(UIEventCode::ChallengeCardPanel_Hide);
    }
    ShowDragging(false);
}

void UIChallengeCardPickScreen::ShowDragging(bool isDragging) {
    m_roundRoot->SetActive(!isDragging);
    m_dropHereRoot->SetActive(!isDragging);
    // A card let go early ends its drag while the screen is still darkening, and the two fades
    // would then overwrite each other's strength.
    StopRoutine(m_vignetteFade);
    m_vignetteFade = StartRoutine(FadeVignette(isDragging));
}

Routine UIChallengeCardPickScreen::FadeVignette(bool isComing) {
    const float seconds = isComing ? kVignetteDuration : kVignetteDuration / 2;
    // Unscaled time keeps the fade at its own speed when game time is slowed or paused.
    const double start = Clock::UnscaledTime();
    m_vignette->Owner().SetActive(true);
    for (float share = 0; share < 1;) {
        // Capped at 1, so the last pass draws exactly the full or the cleared state, however late
        // the frame comes. Fading out takes 0.125 seconds, so after 0.0625 the share is 0.5.
        share = std::min(static_cast<float>(Clock::UnscaledTime() - start) / seconds, 1.f);
        ShowVignette(CurveUtils::SineInOut(isComing ? share : 1 - share));
        AWAIT(NextFrame);
    }
    // After fading out the vignette is switched off altogether; after fading in it stays until the
    // drag ends.
    m_vignette->Owner().SetActive(isComing);
}

/// Darkens the screen. A device that is fast enough blurs what lies behind as well, and needs only half the darkness.
void UIChallengeCardPickScreen::ShowVignette(float strength) {
    bool blurs = !Game::IsLowPowerDevice();
    // At full strength a fast device gets an alpha of 0.5 and a blur of 3, a slow one an alpha of
    // 1 and no blur.
    m_vignette->SetAlpha(blurs ? strength / 2 : strength);
    Game::ScreenCameras()->RearLayers()->Owner().Find<CameraBlur>()->SetBlurSize(blurs ? kBlurSize * strength : 0);
}

void UIChallengeCardPickScreen::OnCardDropped(CardDropData& data) {
    // A card let go anywhere else selects nothing and leaves the flag unset, so OnCardEndDrag
    // hides the panel.
    if (data.DropHandler().As<UIChallengeCardSlot>()) {
        m_cardWasDropped = true;
        // The race screen comes only after a delay, and until then no other card may be played.
        Route(UIEventCode::Hand_SetMode, HandMode::Locked);
        constexpr bool kBroadcastCardsPlayed = true;
        Game::Match()->SelectCardForChallenge(data.CardRecord(), kBroadcastCardsPlayed);
        StartRoutine(DelayedSwitchToRace());
    }
}

Routine UIChallengeCardPickScreen::DelayedSwitchToRace() {
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::TrackView);
    Route(UIEventCode::BottomBar_Hide);
    // The choice has been made, so the player can't quit while the switch is under way.
    SetQuitButtonActive(false);
    PlayTransition(kTransMidStateName);
    AWAIT(WaitForTransitionToFinish(std::string(kTransMidStateName)));
    // The delay comes on top of the transition and starts only when that has finished.
    AWAIT(Seconds(m_autoStartRaceDelay));
    m_screenManager->Show<UIRaceScenarioScreen>();
}

}  // namespace gridlane
