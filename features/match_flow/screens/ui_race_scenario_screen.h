// The screen on which the player watches a race.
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
class UIWinnerSign;

/// The race has been decided before it is shown. The screen runs the clock by which the race view plays it back, shows
/// how the two cars are doing, and notes in the result how much of it was watched. Holding a finger anywhere on the
/// screen speeds the race up, and a tap jumps ahead.
class UIRaceScenarioScreen : public UIScreenWithTrack,
                             public IRaceScreen,
                             public IPointerDown,
                             public IPointerUp,
                             public IPointerExit {
    DESCRIBE(UIRaceScenarioScreen, UIScreenWithTrack, m_carDisplays, m_HUDRoot, m_showHUD, m_raceTimeLabel,
             m_playbackSpeedDisplay, m_startDuration, m_raceEndDuration, m_quickStartDuration, m_quickRaceEndDuration,
             m_youTag, m_youTagText, m_opponentTag, m_allowRaceSkip, m_resultsOverlay, m_skipHint, m_matchEngine,
             m_trackCamera, m_tutorialManager, m_raceView)
public:
    static constexpr float k_FFThreshold = 0.5f;  // seconds; a race sped up for longer counts as not watched

    /// Drives the match's current race, scores it, and sets up the screen. Call it once for each race.
    void PrepareRound();
    /// `match` is null in an event or a ladder.
    void SetupRaceResults(const ISinglePlayerMatchData* match, const std::shared_ptr<ChallengeData>& challenge,
                          const std::shared_ptr<ChallengeResult>& result);
    /// Null when there is no race.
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

    /// While this is set, the first race of the first story doesn't start. The story clears it.
    bool FixerIntroPlaying = false;

protected:
    enum class State { None, Intro, WaitForFtueIntro, Racing };

    void AwakeCallback() override;
    void UpdateCallback() override;
    void LateUpdateCallback() override;

    // Steps that the race screen for developers overrides.
    /// Calls SetupRaceResults at its end, unless there is no race.
    virtual void ChooseRace(const Param& parameter);
    virtual bool IsIntroOver() const;
    virtual void StartRacing();
    virtual void UpdateHUD();
    virtual Routine HandOverToResults();

    /// Hides the bars and stops the music for the race.
    static void ClearTheView();

    std::vector<Ref<UICarInfoDisplay>> m_carDisplays;  // the player's first, then the opponent's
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
    // Seconds before and after the race. The quick ones apply when the cards have just been shown head to head.
    float m_startDuration = 1;
    float m_raceEndDuration = 1;
    float m_quickStartDuration = 0.35f;
    float m_quickRaceEndDuration = 0.35f;
    OptionalRef<RectTransform> m_youTag, m_opponentTag;
    Ref<CanvasGroup> m_youTagText;
    bool m_allowRaceSkip = true;
    OptionalRef<UIWinnerSign> m_resultsOverlay;
    OptionalRef<SceneObject> m_skipHint;  // how to speed the race up; there while a tap can skip something
    Use<ITrackCamera> m_trackCamera;
    Use<ITutorialManager> m_tutorialManager;
    Use<ChallengeRenderer> m_raceView;

    Use<IUIRaceScenarioScreenControllerV2> m_controller;
    std::shared_ptr<ChallengeData> m_challengeData;
    std::shared_ptr<ChallengeResult> m_challengeResult;

    RaceClock m_clock;
    double m_startTime = 0;                   // game time at which it began to wait for the start
    std::optional<double> m_pointerDownTime;  // in real time
    float m_playbackSpeedMultiplier = 1;
    float m_slowMotionMultiplier = 1;
    float m_FFTimer = 0;
    int m_frameCount = 0;
    Ref<Camera> m_activeCamera;
};

}  // namespace gridlane
