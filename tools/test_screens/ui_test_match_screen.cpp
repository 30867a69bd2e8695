/*
 * Resolves a race between two chosen cars and shows its score, the reasons for it or its playback.
 * A change of car or race hides the old result, and a change of race also marks the track as
 * outdated, for UpdateCallback to replace when the race view is free. The reasons and the playback
 * both go through OnShowResultsClicked first, so they use the cars and the race as they stand. The
 * race screen fetches the result from here through ChallengeResult().
 */
#include "tools/test_screens/ui_test_match_screen.h"

#include "contracts/game/game.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/view/look.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/match_flow/rounds/ui_challenge_advice_prompt_generator.h"
#include "features/race_view/challenge_renderer.h"
#include "match/engine/match.h"
#include "match/races/challenge_data.h"
#include "match/results/race_result_analyzer.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "tools/test_screens/ui_debug_race_reasons_panel.h"
#include "tools/test_screens/ui_test_car_picker.h"
#include "tools/test_screens/ui_test_match_race_scenario_screen.h"
#include "tools/test_screens/ui_test_race_picker.h"

namespace gridlane {

DESCRIBED(UITestMatchScreen)

// ---- Coming and going

void UITestMatchScreen::OnRefreshContent(const Param& parameter) {
    UIScreenWithTrack::OnRefreshContent(parameter);
    // The exchange returns the old value, which is false only at the first refresh. SetupUI has to
    // come before the ShowCard calls below, which need the cards made by the pickers.
    if (!std::exchange(m_uiSetup, true)) {
        SetupUI();
    }
    m_player->ShowCard();
    m_opponent->ShowCard();
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
    Route(UIEventCode::BackgroundVFX_Stop);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::TrackView);
    // Going back leads home, whichever screen was shown before, even the race screen.
    SetPrevScreen(m_screenManager->Get<UIHomeScreen>());
}

void UITestMatchScreen::SetupUI() {
    for (const Ref<UITestCarPicker>& side : {m_player, m_opponent}) {
        // The listener is added before Setup, so that a change reported during Setup already hides
        // the results. The same goes for the race below.
        side->changed.Add(this, [this] { SetResultsVisible(false); });
        side->Setup();
    }
    m_race->changed.Add(this, &UITestMatchScreen::OnRaceChanged);
    m_race->Setup();
}

void UITestMatchScreen::OnWillTransitionIn() {
    UIScreenWithTrack::OnWillTransitionIn();
    Route(AudioEventCode::Play_Music, "FrontendMusic");
    m_carFollowCameraToggle->SetOn(false);
    m_reasonsPanelRoot->SetActive(false);
    m_needsTrack = true;  // also needed after a race, since its cars are still on the track
    m_leavesToRace = false;
}

void UITestMatchScreen::OnWillTransitionOut() {
    UIScreenWithTrack::OnWillTransitionOut();
    // The race screen doesn't load a track for a test match but uses the one from here, so the
    // track must outlast this screen then.
    if (!m_leavesToRace) {
        UnloadTrack();
    }
}

// ---- The track

void UITestMatchScreen::OnRaceChanged() {
    // Only marks the track as outdated. If several races are chosen while one is loading, only the
    // last is loaded afterwards.
    m_needsTrack = true;
    SetResultsVisible(false);
}

/// The race view refuses a track while it is loading another, so the last choice has to wait.
void UITestMatchScreen::UpdateCallback() {
    const ChallengeRenderer& raceView = *Game::ChallengeRenderer();
    // The exchange must stand last: it runs only if the other two conditions hold. Placed earlier,
    // it would clear the request while the screen is still coming in or a track is loading, and
    // the chosen track would never be loaded.
    if (HasTransitionedIn() && !raceView.TrackLoading() && std::exchange(m_needsTrack, false)) {
        LoadTrack(m_race->Race());
    }
    // Playing has to wait for the track, because the race screen takes over the one loaded here.
    m_playButton->SetInteractable(!m_needsTrack && !raceView.TrackLoading());
}

void UITestMatchScreen::OnRecordCameraCurveToggle(bool isOn) {
    Game::ChallengeRenderer()->RecordCamCurve = isOn;
}

void UITestMatchScreen::OnCarFollowCameraToggle(bool isOn) {
    Game::ChallengeRenderer()->CameraFollowCarMode = isOn;
}

// ---- Racing

void UITestMatchScreen::OnRandomAllButtonClicked() {
    m_player->ChooseAtRandom();
    m_opponent->ChooseAtRandom();
    m_race->ChooseAtRandom();
}

void UITestMatchScreen::OnShowResultsClicked() {
    Match& match = *Game::Match();
    match.SetPlayerCardRecord(m_player->Card());
    match.SetOpponentCardRecord(m_opponent->Card());
    ChallengeResolver& resolver = match.CurrentChallengeResolver();
    resolver.SetMatchScoreMultiplier(1);  // not the multiplier of the last match
    // The spline has to be there before the next line, which resolves the race at once and returns
    // the result.
    m_race->Race()->LoadTrackSplineNow();
    m_challengeResult = resolver.ResolveChallenge(m_race->Race(), m_player->Card(), m_opponent->Card(), nullptr);
    // The resolver's breakdowns are read right after the race, before it resolves another.
    m_car1ScoreBreakdown->SetText(resolver.GetCar1ScoreBreakdownString());
    m_car2ScoreBreakdown->SetText(resolver.GetCar2ScoreBreakdownString());
    ShowWinner(m_challengeResult->m_winner);
    SetResultsVisible(true);
}

void UITestMatchScreen::ShowWinner(ChallengeWinner winner) {
    auto show = [this](const char* key, const Color& colour, const Color& plate) {
        m_resultLabel->SetText(Localisation::Localise(key));
        m_resultLabel->SetColor(colour);
        m_resultPlate->SetColor(plate);
    };
    // The player's car is car 1, so its victory is the green one. None leaves the label and its
    // colours as they were.
    switch (winner) {
        case ChallengeWinner::Draw:
            return show("CHALLENGE_RESULT_DRAW", Color(0, 0, 0), Look::kText);
        case ChallengeWinner::Car1:
            return show("CHALLENGE_RESULT_PLAYER_WON", Color(0, 1, 0), Look::kPage);
        case ChallengeWinner::Car2:
            return show("CHALLENGE_RESULT_PLAYER_LOST", Color(1, 0, 0), Look::kPage);
        case ChallengeWinner::None:
            return;
    }
}

void UITestMatchScreen::SetResultsVisible(bool visible) {
    // The two roots are opposites, so one of them is always shown and the other hidden.
    m_resultsRoot->SetActive(visible);
    m_noResultsRoot->SetActive(!visible);
}

void UITestMatchScreen::OnShowReasonsButtonClicked() {
    // Resolves the race again, since a car or the race may have changed after the last result.
    OnShowResultsClicked();
    // The namespace is needed, because inside this class the plain name means the method
    // ChallengeResult.
    const gridlane::ChallengeResult& result = *m_challengeResult;
    UIChallengeAdvicePromptGenerator advice;
    // The advice is given from the side of car 1: it is told whether that car won and whether it
    // failed to finish. A draw counts as not won.
    advice.GenerateAdvicePrompt(*result.ChallengeData(), *result.PlayerCardRecord(), *result.OpponentCardRecord(),
                                result.m_winner == ChallengeWinner::Car1, result.m_car1Stats.m_DNF);
    RaceResultAnalyzer analyzer;
    analyzer.SetChallengeResult(result);
    m_reasonsPanel->SetLegacyReason("LEGACY SYSTEM ADVICE:\n" + advice.AdviceString());
    m_reasonsPanel->SetWinner(result.m_winner);
    m_reasonsPanel->SetV2Reasons(analyzer.DisplayWinReasonStrings());
    m_reasonsPanelRoot->SetActive(true);
}

bool UITestMatchScreen::CloseBeforeGoingBack() {
    // Read before the panel is closed, which would make it false. The first call closes an open
    // panel and returns true, the next finds it closed and returns false.
    bool isOpen = m_reasonsPanelRoot->IsActiveSelf();
    OnCloseReasonsButtonClicked();
    return isOpen;
}

void UITestMatchScreen::OnPlayClicked() {
    // Makes sure that the race screen finds a result, and one for the present choice.
    OnShowResultsClicked();
    // Must be set before the other screen is shown, because OnWillTransitionOut reads it to decide
    // whether the track stays.
    m_leavesToRace = true;
    m_screenManager->Show<UITestMatchRaceScenarioScreen>();
}

}  // namespace gridlane
