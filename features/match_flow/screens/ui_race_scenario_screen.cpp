/*
 * Plays back a race whose result is already known, then opens the results screen. OnRefreshContent
 * lets the controller set up the race, and m_state then moves from Intro, in one case through a
 * wait for the mentor, to Racing. From there each frame advances m_clock and passes its time to
 * the race view and the HUD. Holding a finger down changes the speed, and a short press tries to
 * skip. Once the clock is over, a single routine hands over. If no result was set up, the state
 * stays None and the screen leaves as soon as it is in.
 */
#include "features/match_flow/screens/ui_race_scenario_screen.h"

#include "cards/performance_curve.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/race_view/i_track_camera.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/cameras/virtual_camera.h"
#include "engine/program/clock.h"
#include "features/accounts/social/corvex_social.h"
#include "features/match_flow/rounds/ui_car_info_display.h"
#include "features/match_flow/rounds/ui_score.h"
#include "features/match_flow/rounds/ui_winner_sign.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/match_flow/screens/ui_race_scenario_intro_screen.h"
#include "features/match_flow/way_out.h"
#include "features/race_view/challenge_renderer.h"
#include "foundation/scene/world_to_canvas.h"
#include "foundation/text/local_text.h"
#include "match/engine/hand.h"
#include "match/races/challenge_data.h"
#include "match/results/challenge_result.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIRaceScenarioScreen)

// ---- Coming and going

void UIRaceScenarioScreen::AwakeCallback() {
    UIScreenWithTrack::AwakeCallback();
    CameraBrain::Updated().Add(this, &UIRaceScenarioScreen::PlaceTags);
}

void UIRaceScenarioScreen::OnRefreshContent(const Param& parameter) {
    UIScreenWithTrack::OnRefreshContent(parameter);
    // Cleared before the controller runs, so that a result from the last visit is not taken for a
    // new one. If it is still null afterwards, no race was set up.
    m_challengeResult = nullptr;
    FixerIntroPlaying = false;  // the last visit may have ended while the mentor spoke
    m_HUDRoot->SetActive(false);
    ChooseRace(parameter);
    m_state = m_challengeResult ? State::Intro : State::None;
    m_startTime = Clock::GameTime();
    // Without a HUD there is no intro to wait for, and the race starts at once.
    if (m_challengeResult && !m_showHUD) {
        StartRacing();
    }
}

void UIRaceScenarioScreen::ChooseRace(const Param& parameter) {
    m_controller = ControllerOf<IUIRaceScenarioScreenControllerV2>(parameter);
    m_controller->RefreshUI(*this);
}

void UIRaceScenarioScreen::PrepareRound() {
    // Returning here leaves m_challengeResult null, which makes OnHasTransitionedIn leave the
    // match.
    if (m_matchEngine->PlayerHand()->NumCardsSet() == 0) {
        return;
    }
    // The engine enters this state before its current result is read below, so keep this order.
    m_matchEngine->ChangeState(MatchState::ResolveChallenge);
    ClearTheView();
    SetupRaceResults(m_matchEngine->SelectedMatch().Get(), m_matchEngine->CurrentChallenge(),
                     m_matchEngine->CurrentChallengeResult());
}

void UIRaceScenarioScreen::ClearTheView() {
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::RaceView);
    Route(AudioEventCode::Stop_Music, "FrontendMusic");
}

void UIRaceScenarioScreen::SetupRaceResults(const ISinglePlayerMatchData* match,
                                            const std::shared_ptr<ChallengeData>& challenge,
                                            const std::shared_ptr<ChallengeResult>& result) {
    m_challengeData = challenge;
    m_challengeResult = result;
    // Notes about how the race was watched are kept in the result itself, so they are cleared for
    // each playback. The result must not be null here.
    result->m_didFastForward = false;
    result->m_minFrameRate = result->m_maxFrameRate = result->m_meanFrameRate = 0;

    // The clock has to be rebuilt before the time label and the race view are set up, as both read
    // it.
    m_clock = RaceClock(*challenge, *result);
    m_pointerDownTime.reset();
    m_playbackSpeedMultiplier = m_slowMotionMultiplier = 1;
    m_FFTimer = 0;
    m_frameCount = 0;
    m_activeCamera = nullptr;
    // Allows the handover to the results to run once for this race.
    m_triggeredResultsFlow = false;

    for (const Ref<UICarInfoDisplay>& display : m_carDisplays) {
        display->Reset(match != nullptr);
    }
    UIUtils::SetGameObjectActive(m_resultsOverlay, false);
    UpdateRaceTimeText();
    m_youTagText->SetAlpha(1);
    UpdatePlaybackSpeedText();
    m_raceView->SetupPlayback(challenge, result, m_clock.Time(), m_clock.Duration());
}

void UIRaceScenarioScreen::OnWillTransitionIn() {
    UIScreenWithTrack::OnWillTransitionIn();
    m_raceView->RaceViewStarted();
    Listen({UIEventCode::Match_SkipClicked}, &UIRaceScenarioScreen::TrySkip);
}

void UIRaceScenarioScreen::OnHasTransitionedIn() {
    UIScreenWithTrack::OnHasTransitionedIn();
    if (!m_challengeResult) {
        LeaveBrokenMatch(*m_screenManager);
    }
}

void UIRaceScenarioScreen::OnWillTransitionOut() {
    UIScreenWithTrack::OnWillTransitionOut();
    StopAllRoutines();
    // PlaceTag switches tags on again, so the state must be None before they are hidden below;
    // otherwise the next camera update could bring them back.
    m_state = State::None;
    // The next screen comes while this one fades, and has figures of its own in the same places.
    m_HUDRoot->SetActive(false);
    UIUtils::SetGameObjectActive(m_youTag, false);
    UIUtils::SetGameObjectActive(m_opponentTag, false);
    m_raceView->RaceViewEnded();
    Route(AudioEventCode::Play_Music, "FrontendMusic");
}

void UIRaceScenarioScreen::OnHasTransitionedOut() {
    UIScreenWithTrack::OnHasTransitionedOut();
    m_controller = nullptr;
}

bool UIRaceScenarioScreen::FollowsIntroScreen() const {
    return m_prevScreen.As<UIRaceScenarioIntroScreen>() != nullptr;
}

// ---- Each frame

void UIRaceScenarioScreen::UpdateCallback() {
    if (m_state == State::Racing) {
        Race();
    } else if (m_state != State::None) {
        WaitForStart();
    }
}

void UIRaceScenarioScreen::LateUpdateCallback() {
    if (m_state == State::Racing && !m_clock.IsOver()) {
        m_raceView->LateUpdatePlayback(m_clock.Time());
    }
    // With the dolly rig in use, placing the tags is left to the CameraBrain::Updated callback
    // added in AwakeCallback, so they follow the camera's final position for the frame.
    if (!m_trackCamera->IsUsingDollyRig()) {
        PlaceTags();
    }
}

void UIRaceScenarioScreen::WaitForStart() {
    if (m_raceView->IsCameraTransitioning()) {
        // The start is moved forward for as long as the camera travels, so the delay counts from
        // the moment it comes to rest.
        m_startTime = Clock::GameTime();
        return;
    }
    // Changing the state makes this happen once per visit. The flag then holds the race back until
    // it is cleared from outside this function.
    if (m_state == State::Intro && IsFirstRaceOfFirstStory()) {
        FixerIntroPlaying = true;
        m_state = State::WaitForFtueIntro;
    }
    if (IsIntroOver()) {
        StartRacing();
    }
}

bool UIRaceScenarioScreen::IsIntroOver() const {
    float delay = FollowsIntroScreen() ? m_quickStartDuration : m_startDuration;
    // Both conditions must hold. If the mentor speaks for longer than the delay, the race starts
    // on the first frame after the flag is cleared.
    return !FixerIntroPlaying && Clock::GameTime() - m_startTime >= delay;
}

bool UIRaceScenarioScreen::IsFirstRaceOfFirstStory() const {
    const auto& races = m_matchEngine->AllChallenges();
    // The races are compared by Guid, and an empty list or a null first entry counts as no.
    return m_tutorialManager->IsStoryStarted(TutorialStory::FirstMatch) && !races.empty() && races.front() &&
           races.front()->Guid() == m_challengeData->Guid();
}

void UIRaceScenarioScreen::StartRacing() {
    m_state = State::Racing;
    m_HUDRoot->SetActive(m_showHUD);
}

void UIRaceScenarioScreen::Race() {
    bool isHeld = m_pointerDownTime && !m_clock.IsOver();
    // The speed depends on how long the press has lasted in real time, and falls back to 1 on
    // release or when the clock is over.
    m_playbackSpeedMultiplier = isHeld ? RaceClock::SpeedWhileHeld(Clock::RealTime() - *m_pointerDownTime) : 1;
    if (!m_clock.IsOver()) {
        NoteHowItIsWatched();
        // The factors multiply: a frame of 0.02 seconds at a hold speed of 4 and slow motion of
        // 0.5 moves the race on by 0.04 seconds.
        m_clock.Advance(Clock::FrameTime() * m_playbackSpeedMultiplier * m_slowMotionMultiplier);
        // The frame that reaches the end still takes the branch above. The next one comes here,
        // and the exchange lets only that one start the handover, although Race goes on being
        // called.
        UpdateHUD();
    } else if (!std::exchange(m_triggeredResultsFlow, true)) {
        UpdateHUD();
        StartRoutine(HandOverToResults());
    }
    UpdatePlaybackSpeedText();
    m_raceView->SetPlaybackSpeed(m_playbackSpeedMultiplier);
    m_raceView->UpdatePlayback(m_clock.Time());
    m_raceView->UpdateSFX(m_clock.Time());
}

void UIRaceScenarioScreen::NoteHowItIsWatched() {
    ChallengeResult& result = *m_challengeResult;
    if (m_playbackSpeedMultiplier != 1) {
        // Time adds up over separate holds, so several short ones can pass the threshold together.
        // The timer only grows during a race, so the flag stays set once it is true.
        m_FFTimer += Clock::FrameTime();
        result.m_didFastForward = m_FFTimer > k_FFThreshold;
    }
    // A frame without length would divide by zero, so it is left out of the figures.
    if (Clock::FrameTime() > 0) {
        float rate = 1 / Clock::FrameTime();
        auto frames = static_cast<float>(m_frameCount++);
        result.m_maxFrameRate = std::max(result.m_maxFrameRate, rate);
        // The first frame sets the minimum, since the 0 it was reset to would otherwise stay the
        // lowest.
        result.m_minFrameRate = frames == 0 ? rate : std::min(result.m_minFrameRate, rate);
        // A running mean, weighted by the frames before this one. After 60, a rate of 30 gives (30
        // + 60 * 1) / 2 = 45.
        result.m_meanFrameRate = (rate + result.m_meanFrameRate * frames) / (frames + 1);
    }
}

bool UIRaceScenarioScreen::DidFastForward() const {
    return m_challengeResult && m_challengeResult->m_didFastForward;
}

void UIRaceScenarioScreen::UpdateHUD() {
    const ChallengeResult& result = *m_challengeResult;
    UpdateRaceTimeText();
    m_carDisplays.at(0)->UpdateCarDisplay(result, ChallengeWinner::Car1, m_clock);
    m_carDisplays.at(1)->UpdateCarDisplay(result, ChallengeWinner::Car2, m_clock);
    // Fades the text over the first second of the clock: at 0.25 the alpha is 0.75, and from 1 on
    // it is 0.
    m_youTagText->SetAlpha(std::clamp(1 - m_clock.Time(), 0.f, 1.f));

    UIUtils::SetGameObjectActive(m_skipHint, m_allowRaceSkip && m_clock.CanSkip());
    if (m_resultsOverlay && result.HasWinnerFinished(m_clock.RaceTime())) {
        // Show runs once, when the overlay is still inactive, while the gap is refreshed on each
        // later call.
        if (!m_resultsOverlay->Owner().IsActiveSelf()) {
            m_resultsOverlay->Show(result, UIScore::OpponentName(*m_matchEngine));
        }
        m_resultsOverlay->ShowGap(result, m_clock.RaceTime());
    }
}

void UIRaceScenarioScreen::UpdateRaceTimeText() {
    constexpr bool kShowMinutes = true;
    m_raceTimeLabel->SetText(RaceTimeText(m_clock.RaceTime(), kShowMinutes, m_raceTimeLabel->FontSize()));
}

void UIRaceScenarioScreen::UpdatePlaybackSpeedText() {
    // While the speed is raised, the label uses the fixed fast-forward factor rather than the
    // actual one, so it does not flicker as the hold speed changes. From 1 upwards decimals are
    // cut off: 2.5 reads as 2.
    float speed = m_slowMotionMultiplier * m_challengeData->m_playbackSpeedMultiplier *
                  (m_playbackSpeedMultiplier > 1 ? RaceClock::kFastForwardMultiplier : 1);
    // Slow motion needs a decimal place, or it would read "0x".
    m_playbackSpeedDisplay->SetText(
        Localisation::LocaliseFormat("TIME_MULTIPLIER", speed < 1 ? LocalText::Format("{0:0.0}", speed)
                                                                  : LocalText::Number(static_cast<int>(speed))));
}

void UIRaceScenarioScreen::PlaceTags() {
    if (m_state == State::None) {
        return;
    }
    // A camera set in m_activeCamera comes first, then the output of the dolly rig's brain, then
    // the plain track camera. Tags have to be projected with the camera that shows the race.
    Ref<Camera> camera = m_activeCamera                     ? m_activeCamera
                         : m_trackCamera->IsUsingDollyRig() ? m_trackCamera->Brain()->OutputCamera()
                                                            : m_trackCamera->GetCamera();
    PlaceTag(m_youTag, m_raceView->PlayerMarkerPosition(), camera);
    PlaceTag(m_opponentTag, m_raceView->OpponentMarkerPosition(), camera);
}

void UIRaceScenarioScreen::PlaceTag(const Ref<RectTransform>& tag, glm::vec3 car, const Ref<Camera>& camera) const {
    if (tag) {
        constexpr glm::vec3 kAboveTheRoof{0, 1.1f, 0};
        const Transform& eye = camera->GetTransform();
        // A point behind the camera can still be projected onto the canvas, so the tag is hidden
        // unless the car lies in front. Looking along z from the origin, a car at z = 5 gives 5
        // and is shown, and one at z = -5 is not.
        tag->Owner().SetActive(glm::dot(car - eye.Position(), eye.Forward()) > 0);
        tag->SetAnchoredPosition(WorldToCanvas(*m_canvases.front(), car + kAboveTheRoof, camera));
    }
}

// ---- Presses

void UIRaceScenarioScreen::OnPointerDown(PointerEvent&) {
    // A press made before the start is not recorded, so its release does not count as a skip.
    if (m_state == State::Racing) {
        m_pointerDownTime = Clock::RealTime();
    }
}

void UIRaceScenarioScreen::OnPointerUp(PointerEvent&) {
    // Taking the time out also ends the hold, and Race returns to normal speed on the next frame.
    // Only a press no longer than the threshold counts as a click.
    std::optional<double> since = std::exchange(m_pointerDownTime, std::nullopt);
    if (since && Clock::RealTime() - *since <= RaceClock::kPointerClickThreshold) {
        TrySkip();
    }
}

void UIRaceScenarioScreen::TrySkip() {
    RaceClock::Skip skip = m_allowRaceSkip && m_state == State::Racing ? m_clock.TrySkip() : RaceClock::Skip::Refused;
    // Only a jump moves the race view. Other outcomes that are not refusals are still reported
    // below.
    if (skip == RaceClock::Skip::Jumped) {
        m_raceView->SkipPlayback(m_clock.Time());
    }
    if (skip != RaceClock::Skip::Refused) {
        Route(GameEventCode::Race_TriedSkipMatch);
    }
}

// ---- The finish

Routine UIRaceScenarioScreen::HandOverToResults() {
    const ChallengeResult& result = *m_challengeResult;
    Route(GameEventCode::Race_Player_Finished);
    // Anything but an opponent win gets the winning sound.
    PlaySound(result.m_winner == ChallengeWinner::Car2 ? SoundClipName::RaceLost : SoundClipName::RaceWon);
    // Dividing by one mile per hour turns the speed into miles per hour. The player must have won,
    // and exactly 200 is enough.
    if (result.m_winner == ChallengeWinner::Car1 && result.m_car1Stats.m_highestSpeedReached / kMilesPerHour >= 200) {
        CorvexSocial::Get()->ReportAchievement("HIT_200MPH", 100);
    }
    AWAIT(Seconds(FollowsIntroScreen() ? m_quickRaceEndDuration : m_raceEndDuration));
    for (const Ref<UICarInfoDisplay>& display : m_carDisplays) {
        display->HideScorePanels();
    }
    // The engine is asked again after the wait, as its result may have gone in the meantime, and
    // the results screen is opened only if there is one.
    if (m_matchEngine->CurrentChallengeResult()) {
        m_screenManager->Show<UIChallengeResultsScreen>(m_controller->ChallengeResultsScreenController());
    } else {
        LeaveBrokenMatch(*m_screenManager);
    }
}

}  // namespace gridlane
