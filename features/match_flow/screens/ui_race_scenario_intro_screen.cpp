/*
 * Waits for the track of the current race and for the entrance of the two cards, then opens the
 * race screen. Readiness comes either from the Track_Loaded event or from a check on the way in,
 * and both go through OnTrackLoaded. The routine started there uses the controller, so it is
 * stopped when the screen begins to leave, before the controller is dropped.
 */
#include "features/match_flow/screens/ui_race_scenario_intro_screen.h"

#include "contracts/game/game.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "features/match_flow/rounds/ui_challenge_card_panel.h"
#include "features/match_flow/screens/ui_challenge_card_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "features/match_flow/way_out.h"
#include "features/race_view/challenge_renderer.h"
#include "match/engine/hand.h"
#include "match/races/challenge_data.h"

namespace gridlane {

DESCRIBED(UIRaceScenarioIntroScreen)

void UIRaceScenarioIntroScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    m_controller = ControllerOf<IUIRaceScenarioIntroScreenControllerV2>(parameter);
    m_controller->RefreshUI(*this);
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
}

void UIRaceScenarioIntroScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Track_Loaded}, &UIRaceScenarioIntroScreen::OnTrackLoaded);
    // The track may have been loaded before this screen began to listen.
    if (std::shared_ptr<ChallengeData> expected = m_controller->CurrentChallenge();
        expected && Game::ChallengeRenderer()->HasLoaded(*expected)) {
        OnTrackLoaded(*expected);
    }
}

void UIRaceScenarioIntroScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    // A race cannot be shown without a current challenge and at least one card set, so the match
    // is given up here.
    if (!m_controller->CurrentChallenge() || m_matchEngine->PlayerHand()->NumCardsSet() == 0) {
        LeaveBrokenMatch(*m_screenManager);
    }
}

void UIRaceScenarioIntroScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    StopRoutine(m_switching);
}

void UIRaceScenarioIntroScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    m_controller = nullptr;
}

void UIRaceScenarioIntroScreen::OnTrackLoaded(ChallengeData& challenge) {
    // Compares addresses, so a track loaded for another race is ignored. The second test keeps the
    // event and the early check from starting two switches.
    if (&challenge == m_controller->CurrentChallenge().get() && !m_switching.IsRunning()) {
        m_switching = StartRoutine(DelayedSwitchToRace());
    }
}

Routine UIRaceScenarioIntroScreen::DelayedSwitchToRace() {
    // Assets still held by the previous screen are not unused yet, so they are released only after
    // it has gone.
    AWAIT(Until([this] { return !m_prevScreen || m_prevScreen->HasTransitionedOut(); }));
    Assets::ReleaseUnused();
    Route(UIEventCode::BackgroundVFX_Stop);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::TrackView);
    Ref<UIChallengeCardScreen> cards = m_screenManager->Get<UIChallengeCardScreen>();
    AWAIT(Until([cards] { return cards->ChallengeCardPanel()->HasVSTransitionUpfrontFinished(); }));
    // Counted from the end of the card entrance, not from the loading of the track, so slow
    // loading does not shorten the time for reading.
    AWAIT(Seconds(m_transitionToRaceDelay));
    m_screenManager->Show<UIRaceScenarioScreen>(m_controller->RaceScenarioScreenController());
}

}  // namespace gridlane
