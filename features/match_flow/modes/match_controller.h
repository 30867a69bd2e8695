// Leads the player through the screens of a match: the cards, each race, the result and the prizes.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "engine/core/describe.h"
#include "features/match_flow/match_screen_controllers.h"
#include "features/match_flow/star_bar.h"

namespace gridlane {

class IPlayerDeckService;
class IScreenManager;
class ITutorialManager;

/// What is the same in every match. By itself it leads a match that no game mode has set up, such as that of the first
/// story, and the picking of prizes that are left from earlier: a screen that is shown without a controller uses it.
/// The controllers of the modes derive from it. The functions stand in the order of a match.
class MatchController : public Object,
                        public IUIQuickChallengeCardPickScreenController,
                        public IUIRaceScenarioIntroScreenControllerV2,
                        public IUIRaceScenarioScreenControllerV2,
                        public IUIChallengeResultsScreenControllerV2,
                        public IUIChallengeExitMatchScreenController,
                        public IUICardAwardScreenController {
    DESCRIBE(MatchController, Object, m_screenManager, m_matchEngine, m_tutorialManager, m_playerDeckService)
public:
    void RefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void OnQuitButtonClicked(UIChallengeCardPickScreenBase& screen) override;
    void ResolveMatch(UIQuickChallengeCardPickScreen& screen) override;

    IUIRaceScenarioIntroScreenController* RaceScenarioIntroScreenController() override { return this; }
    std::shared_ptr<ChallengeData> CurrentChallenge() const override { return m_matchEngine->CurrentChallenge(); }
    void RefreshUI(UIRaceScenarioIntroScreen& screen) override;

    IUIRaceScenarioScreenController* RaceScenarioScreenController() override { return this; }
    void RefreshUI(UIRaceScenarioScreen& screen) override;

    IUIChallengeResultsScreenController* ChallengeResultsScreenController() override { return this; }
    void RefreshUI(UIChallengeResultsScreen& screen) override;
    void OnHasTransitionedIn(UIChallengeResultsScreen& screen) override;
    void OnSkipMatchPopupYes(UIChallengeResultsScreen& screen) override;
    void OnDelayedMatchFinishedSwitchScreen(UIChallengeResultsScreen& screen) override;

    void RefreshUI(UIChallengeExitMatchScreen& screen) override;
    void OnSwitchPrevScreen(UIChallengeExitMatchScreen& screen) override;

    void RefreshUI(UICardAwardScreen& screen) override;
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord() override;
    int GetNumberOfPicks() override;
    int GetNumberOfPrizesUnclaimed() override;
    void OnSwitchToPrevScreen(UICardAwardScreen& screen) override;

protected:
    /// Call it when the match is resolved: shows the first race.
    void StartRaces();
    /// The lead that each star takes, and the stars for a lead; by default those on the prize board of the match.
    virtual StarPoints GetStartPoints() const;
    virtual int GetStarAwardForScore(int scoreDifference) const;
    /// Wins with cars of this group earn a bonus, which the star bar shows. The multiplier is that bonus in percent.
    virtual GUID GetBonusGroupId() const { return GUID::Invalid; }
    virtual int GetBonusPointMultiplier() const { return 1; }
    /// Whether the race that has just been driven has earned the bonus.
    virtual bool DoApplyBonusPoints() const;

    virtual void SendMatchResultAnalytic(MatchResolver&) {}
    /// Called when the screen is filled, for what the mode adds to it.
    virtual void OnChallengeExitMatchScreenRefreshUI(UIChallengeExitMatchScreen& screen);
    virtual void OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen& screen);
    /// Whether the player has won prizes that are still on the board.
    bool IsPrizePickAllowed() const;
    /// A player who loses and has never upgraded a card is to learn it: starts that story, and returns whether it has.
    /// Cars without a race left can't be upgraded, so the story waits if the hand holds no others.
    bool TeachUpgradingAfterDefeat() const;

    Use<IScreenManager> m_screenManager;
    Use<IMatchEngine> m_matchEngine;
    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerDeckService> m_playerDeckService;
};

}  // namespace gridlane
