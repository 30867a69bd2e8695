// Shows the two cards of a race head to head while its track is being loaded.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "features/match_flow/match_screen_controllers.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class ChallengeData;

/// The cards are drawn by UIChallengeCardPanel, not by this screen. It only waits until they have come in and the track
/// is loaded, and then opens the race.
class UIRaceScenarioIntroScreen : public ScreenBase {
    DESCRIBE(UIRaceScenarioIntroScreen, ScreenBase, m_transitionToRaceDelay, m_matchEngine)
public:
    BackKeyAction OnBackKey() const override { return BackKeyAction::Ignore; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedIn() override;
    void OnHasTransitionedOut() override;

private:
    void OnTrackLoaded(ChallengeData& challenge);
    Routine DelayedSwitchToRace();

    float m_transitionToRaceDelay = 1.5f;  // in seconds; gives the player time to read the two cards
    Use<IMatchEngine> m_matchEngine;
    Use<IUIRaceScenarioIntroScreenControllerV2> m_controller;
    Started m_switching;
};

}  // namespace gridlane
