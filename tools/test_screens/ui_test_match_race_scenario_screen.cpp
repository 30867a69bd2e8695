/*
 * Plays back a resolved race with graphs over it. ChooseRace finds out where the race comes from
 * and keeps the answer in m_source; the intro, the handover at the end, taps and quitting then
 * branch on it. During playback LateUpdateCallback moves the graphs along with the playback clock.
 * The question about quitting sets the time scale to 0, and closing it, quitting the match or
 * leaving the screen sets it back to 1.
 */
#include "tools/test_screens/ui_test_match_race_scenario_screen.h"

#include <imgui.h>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "engine/ui/immediate_gui.h"
#include "features/home/popups/yes_no_popup.h"
#include "features/match_flow/rounds/ui_car_info_display.h"
#include "features/match_flow/way_out.h"
#include "match/campaign/match_list.h"
#include "match/engine/match.h"
#include "match/races/challenge_data.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "tools/test_screens/test_match_race_data.h"
#include "tools/test_screens/ui_test_match_screen.h"
#include "tools/test_screens/ui_test_race_graphs.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UITestMatchRaceScenarioScreen)

namespace {
// Shared by ShowIntro, which plays this state, and IsIntroOver, which waits for its end. Both must
// name the same state, or the wait would be for one that was not played.
constexpr std::string_view kIntroState = "RaceIntroTransitionOn";
}

// ---- Which race

void UITestMatchRaceScenarioScreen::ChooseRace(const Param& parameter) {
    // Hides an intro left from an earlier playback. Only a test match turns it on again.
    m_raceIntroRoot->SetActive(false);
    m_hint->SetText("Hold to speed up, tap to skip");
    // The parameter is looked at before the previous screen, so a preview is played as one even if
    // a test match screen came before.
    if (const auto* preview = parameter.As<TestMatchRaceData>()) {
        m_source = Source::Preview;
        Preview(*preview);
    } else if (const auto* testMatch = m_prevScreen.As<UITestMatchScreen>()) {
        m_source = Source::TestMatch;
        // The result is null until the test match screen has resolved a race. Then neither a race
        // nor an intro is set up.
        if (const std::shared_ptr<ChallengeResult>& result = testMatch->ChallengeResult()) {
            PlayTestRace(result->ChallengeData(), result);
            ShowIntro();
        }
    } else {
        m_source = Source::Match;
        UIRaceScenarioScreen::ChooseRace(parameter);
    }
    // The graphs read the result at once, so they are set up only if there is one. Graphs of the
    // track itself are asked for only after a test match.
    if (Result()) {
        m_graphs->Setup(Result(), m_source == Source::TestMatch);
    }
}

void UITestMatchRaceScenarioScreen::Preview(const TestMatchRaceData& preview) {
    // An incomplete preview starts no race. The source is already Preview by then, so
    // OnHasTransitionedIn still keeps the tool in its scene.
    if (preview.IsComplete()) {
        Game::Match()->SetTestChallenge(preview.m_challengeData);
        LoadTrackInfo(preview.m_challengeData, preview.m_trackData);  // must come first: the cars need the track
        PlayTestRace(preview.m_challengeData, preview.m_challengeResult);
    }
}

void UITestMatchRaceScenarioScreen::PlayTestRace(const std::shared_ptr<ChallengeData>& race,
                                                 const std::shared_ptr<ChallengeResult>& result) {
    ClearTheView();
    SetupRaceResults(nullptr, race, result);
}

// Runs after PlayTestRace, because both cards are taken from the result and so show the cars as
// they raced.
void UITestMatchRaceScenarioScreen::ShowIntro() {
    m_raceIntroRoot->SetActive(true);
    m_raceIntroPlayerCard->Setup(Result()->PlayerCardRecord());
    m_raceIntroOpponentCard->Setup(Result()->OpponentCardRecord());
    m_raceIntroAnimator->Play(kIntroState);
}

// ---- Coming and going

void UITestMatchRaceScenarioScreen::OnWillTransitionIn() {
    UIRaceScenarioScreen::OnWillTransitionIn();
    // The two popup handlers compare the popup with m_quitMatchYesNoPopup before they act, so
    // popups that this screen didn't open have no effect here.
    Listen({UIEventCode::Match_QuitClicked}, &UITestMatchRaceScenarioScreen::OnMatchQuitClicked);
    Listen({UIEventCode::Popup_Yes}, &UITestMatchRaceScenarioScreen::OnPopupYes);
    Listen({UIEventCode::Popup_Closed}, &UITestMatchRaceScenarioScreen::OnPopupClosed);
    Listen({GameEventCode::Match_Quit}, &UITestMatchRaceScenarioScreen::OnMatchQuit);
    // The callback captures this screen, so OnWillTransitionOut has to remove it again.
    ImmediateGui::Add(this, [this] { RenderDebugUI(); });
}

void UITestMatchRaceScenarioScreen::OnHasTransitionedIn() {
    // Without a race the game's screen goes home, but a tool stays in its scene.
    m_source == Source::Preview ? UIScreenWithTrack::OnHasTransitionedIn()
                                : UIRaceScenarioScreen::OnHasTransitionedIn();
}

void UITestMatchRaceScenarioScreen::OnWillTransitionOut() {
    UIRaceScenarioScreen::OnWillTransitionOut();
    ImmediateGui::Remove(this);
    // The screen can be left while the question is still open. Once the popup is forgotten,
    // OnPopupClosed no longer matches it, so the time scale has to be restored here.
    m_quitMatchYesNoPopup = nullptr;
    Clock::SetTimeScale(1);
}

// ---- The race

bool UITestMatchRaceScenarioScreen::IsIntroOver() const {
    return m_source == Source::TestMatch ? m_raceIntroAnimator->HasFinished(kIntroState)
                                         : UIRaceScenarioScreen::IsIntroOver();
}

void UITestMatchRaceScenarioScreen::StartRacing() {
    m_raceIntroRoot->SetActive(false);
    UIRaceScenarioScreen::StartRacing();
}

void UITestMatchRaceScenarioScreen::UpdateHUD() {
    UIRaceScenarioScreen::UpdateHUD();
    // If only one car fails to finish, the HUD stays as the base class has drawn it.
    if (Result()->m_car1Stats.m_DNF && Result()->m_car2Stats.m_DNF) {
        ShowScoreOfFailedRace();
    }
}

/// If neither car finishes, players see little of the points. A developer sees them as soon as one car has stopped.
void UITestMatchRaceScenarioScreen::ShowScoreOfFailedRace() {
    const ChallengeResult& result = *Result();
    // The cars have the indices 0 and 1, so 1 - winner is the other car.
    int winner = result.m_winner == ChallengeWinner::Car1 ? 0 : 1;
    int points = result.GetCarStats(winner)->m_score;
    const ChallengeStats& loser = *result.GetCarStats(1 - winner);
    // Waits for the loser to stop: with a m_DNFTime of 12.5, the points appear from race time 12.5
    // on. The end of the playback shows them in any case, and a score of 0 isn't shown.
    if (points > 0 && (PlaybackClock().IsOver() || PlaybackClock().RaceTime() >= loser.m_DNFTime)) {
        m_carDisplays.at(winner)->ShowScore(points);
    }
}

/// This goes on after the finish, where the graphs can still be switched.
void UITestMatchRaceScenarioScreen::LateUpdateCallback() {
    UIRaceScenarioScreen::LateUpdateCallback();
    if (IsRacing()) {
        m_graphs->GraphResults(PlaybackClock());
    }
}

void UITestMatchRaceScenarioScreen::RenderDebugUI() {
    // The window isn't drawn while a popup is open, so its buttons can't be pressed during the
    // question about quitting.
    if (!IsRacing() || m_screenManager->IsPopupOpen()) {
        return;
    }
    const ImVec2 window = ImGui::GetIO().DisplaySize;
    // A share of the display size keeps the window in the same place at any resolution: at 1920 by
    // 1080 it is at 48 and 23.76.
    ImGui::SetNextWindowPos({0.025f * window.x, 0.022f * window.y});
    if (ImGui::Begin("Graphs", nullptr, ImGuiWindowFlags_AlwaysAutoResize)) {
        m_graphs->RenderDebugUI();
    }
    // ImGui needs End after each Begin, even if Begin returned false for a collapsed window.
    ImGui::End();
}

Routine UITestMatchRaceScenarioScreen::HandOverToResults() {
    // Only a match goes on to its results. The other two sources report the finish and stay on
    // this screen with a hint.
    if (m_source == Source::Match) {
        AWAIT(UIRaceScenarioScreen::HandOverToResults());
        co_return;
    }
    Route(GameEventCode::Race_Player_Finished);
    m_hint->SetText(m_source == Source::TestMatch ? "Tap to go back" : "The preview is over");
}

void UITestMatchRaceScenarioScreen::OnPointerDown(PointerEvent& event) {
    UIRaceScenarioScreen::OnPointerDown(event);
    // If the press begins at 8 seconds, the race ends at 10 and the finger is lifted at 11, this
    // is false and the click is ignored. The next tap sets it to true and leads back.
    m_wasOverWhenPressed = m_triggeredResultsFlow;
}

/// A tap leaves the screen only if it began after the race was over. A developer who has held the screen to speed the
/// race up wants to read the graphs.
void UITestMatchRaceScenarioScreen::OnPointerClick(PointerEvent&) {
    if (m_source == Source::TestMatch && m_wasOverWhenPressed) {
        m_screenManager->SwitchBack();
    }
}

// ---- Quitting

void UITestMatchRaceScenarioScreen::OnMatchQuitClicked() {
    // While the question is open, another click on quit must not open a second popup.
    if (m_quitMatchYesNoPopup) {
        return;
    }
    // Holds the race while the question is open. After a no, OnPopupClosed lets it go on from the
    // same point.
    Clock::SetTimeScale(0);
    PlaySound(SoundClipName::ButtonBack);
    m_screenManager->Open<UIYesNoPopup>(
        Localisation::Localise("POPUP_QUIT_MATCH_CONFIRMATION"),
        WhileAlive(this, [this](UIYesNoPopup& popup) { m_quitMatchYesNoPopup = popup; }));
}

void UITestMatchRaceScenarioScreen::OnPopupYes(PopupBase& popup) {
    if (m_quitMatchYesNoPopup != &popup) {
        return;
    }
    // In a match, OnMatchQuit runs first, so the track is unloaded before the screen is left.
    if (m_source == Source::Match) {
        OnMatchQuit(m_matchEngine->SelectedMatch());
    }
    // Screens are switched here only once this one has fully come in.
    if (HasTransitionedIn()) {
        m_source == Source::Match ? LeaveBrokenMatch(*m_screenManager) : m_screenManager->SwitchBack();
    }
}

void UITestMatchRaceScenarioScreen::OnPopupClosed(PopupBase& popup) {
    if (m_quitMatchYesNoPopup == &popup) {
        m_quitMatchYesNoPopup = nullptr;
        Clock::SetTimeScale(1);
    }
}

void UITestMatchRaceScenarioScreen::OnMatchQuit(const Param& match) {
    // Comes before the type check, so that time runs again even if the parameter holds no match.
    Clock::SetTimeScale(1);
    const auto* matchData = match.As<const MatchData>();
    if (!matchData) {
        return;
    }
    // Track and state are given up together, since the playback can't go on without its track.
    UnloadTrack();
    m_state = State::None;
    Route(UIEventCode::ChallengeCardPanel_Hide);
    if (matchData->IsCampaignMatch()) {
        ShowScreenOrHome(*m_screenManager, "PickMatchScreen", match);
    }
}

}  // namespace gridlane
