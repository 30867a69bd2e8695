// The two cards head to head, while the track of their race is loaded.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "features/match_flow/match_screen_controllers.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

/// It shows nothing itself: the cards are those of UIChallengeCardPanel. It waits for them and for the track, and
/// shows the race.
class UIRaceScenarioIntroScreen : public ScreenBase {
    DESCRIBE(UIRaceScenarioIntroScreen, ScreenBase, m_transitionToRaceDelay, m_matchEngine)
public:
    /// Selects the card that is set against the current race, and asks for its track.
    static void PrepareRound(IMatchEngine& matchEngine);

    BackKeyAction OnBackKey() const override { return BackKeyAction::Ignore; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedIn() override;
    void OnHasTransitionedOut() override;

private:
    std::shared_ptr<ChallengeData> ExpectedChallenge() const;
    void OnTrackLoaded(const Param& challenge);
    Routine DelayedSwitchToRace();

    float m_transitionToRaceDelay = 1.5f;  // seconds in which the player reads the two cards
    Use<IMatchEngine> m_matchEngine;
    Use<IUIRaceScenarioIntroScreenController> m_controller;
    Started m_switching;
};

}  // namespace gridlane
