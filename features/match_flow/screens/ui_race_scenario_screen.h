// Where the player watches a race.
#pragma once

#include <optional>

#include "contracts/match/i_match_engine.h"
#include "contracts/race_view/i_race_screen.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"
#include "features/match_flow/match_screen_controllers.h"
#include "features/match_flow/rounds/race_clock.h"
#include "ui/framework/ui_screen_with_track.h"

namespace gridlane {

class ChallengeRenderer;
class ITrackCamera;
class ITutorialManager;
class UICarInfoDisplay;

/// The race is decided already. The screen keeps the clock by which the race view plays it back, shows what the two
/// cars do, and notes in the result how it was watched. A press anywhere on it speeds up, a tap jumps.
class UIRaceScenarioScreen : public UIScreenWithTrack,
                             public IRaceScreen,
                             public IPointerDown,
                             public IPointerUp,
                             public IPointerExit {
    DESCRIBE(UIRaceScenarioScreen, UIScreenWithTrack, m_carDisplays, m_HUDRoot, m_showHUD, m_raceTimeLabel,
             m_playbackSpeedDisplay, m_startDuration, m_raceEndDuration, m_quickStartDuration, m_quickRaceEndDuration,
             m_youTag, m_youTagText, m_opponentTag, m_allowRaceSkip, m_resultsOverlay, m_matchEngine, m_trackCamera,
             m_tutorialManager)
public:
    static constexpr float k_FFThreshold = 0.5f;  // seconds of speeding up after which a race counts as not watched

    /// Drives and scores the match's current race, and sets it up: once for each race.
    void PrepareRound();
    /// `match` is null in an event or a ladder.
    void SetupRaceResults(const ISinglePlayerMatchData* match, const std::shared_ptr<ChallengeData>& challenge,
                          const std::shared_ptr<ChallengeResult>& result);
    /// Null without a race.
    const std::shared_ptr<ChallengeResult>& Result() const { return m_challengeResult; }
    const RaceClock& PlaybackClock() const { return m_clock; }
    bool IsRacing() const { return m_state == State::Racing; }
    bool DidFastForward() const;

    void SetSlowMotionMultiplier(float multiplier) override { m_slowMotionMultiplier = multiplier; }
    void SetActiveCamera(const Ref<Camera>& camera) override { m_activeCamera = camera; }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerExit(PointerEvent&) override { m_pointerDownTime.reset(); }

    BackKeyAction OnBackKey() const override { return BackKeyAction::SkipMatch; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override;

    /// The first story's first race doesn't start until the story has cleared this.
    bool FixerIntroPlaying = false;

protected:
    enum class State { None, Intro, WaitForFtueIntro, Racing };

    void AwakeCallback() override;
    void UpdateCallback() override;
    void LateUpdateCallback() override;

    // The steps that the developers' race screen does differently.
    /// Ends with SetupRaceResults, unless there is no race.
    virtual void ChooseRace(const Param& parameter);
    virtual bool IsIntroOver() const;
    virtual void StartRacing();
    virtual void UpdateHUD();
    virtual Routine HandOverToResults();

    /// Bars and music make way for the race.
    static void ClearTheView();

    std::vector<Ref<UICarInfoDisplay>> m_carDisplays;  // the player's, the opponent's
    Use<IMatchEngine> m_matchEngine;
    State m_state = State::None;
    bool m_triggeredResultsFlow = false;

private:
    void WaitForStart();
    bool IsFirstRaceOfFirstStory() const;
    void Race();
    void NoteHowItIsWatched();
    void UpdateRaceTimeText();
    void UpdatePlaybackSpeedText();
    void PlaceTags();
    void PlaceTag(const Ref<RectTransform>& tag, glm::vec3 car, const Ref<Camera>& camera) const;
    void TrySkip();
    bool FollowsIntroScreen() const;

    Ref<SceneObject> m_HUDRoot;
    bool m_showHUD = true;
    Ref<Label> m_raceTimeLabel, m_playbackSpeedDisplay;
    // Seconds before and after the race; the quick ones when the cards have just been shown head to head.
    float m_startDuration = 1;
    float m_raceEndDuration = 1;
    float m_quickStartDuration = 0.35f;
    float m_quickRaceEndDuration = 0.35f;
    OptionalRef<RectTransform> m_youTag, m_opponentTag;
    Ref<CanvasGroup> m_youTagText;
    bool m_allowRaceSkip = true;
    OptionalRef<SceneObject> m_resultsOverlay;
    Use<ITrackCamera> m_trackCamera;
    Use<ITutorialManager> m_tutorialManager;

    Use<IUIRaceScenarioScreenController> m_controller;
    Ref<ChallengeRenderer> m_raceView;
    Ref<const ISinglePlayerMatchData> m_singlePlayerMatchData;
    std::shared_ptr<ChallengeData> m_challengeData;
    std::shared_ptr<ChallengeResult> m_challengeResult;

    RaceClock m_clock;
    double m_startTime = 0;                   // of game time: since when it waits for the start
    std::optional<double> m_pointerDownTime;  // of real time
    float m_playbackSpeedMultiplier = 1;
    float m_slowMotionMultiplier = 1;
    float m_FFTimer = 0;
    int m_frameCount = 0;
    Ref<Camera> m_activeCamera;
};

}  // namespace gridlane
