// What the screens of a match need from the game mode that shows them. A controller is passed to a screen as its
// parameter, and from there on to the next screen.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"
#include "contracts/game/game.h"
#include "contracts/match/match_fwd.h"
#include "engine/core/param.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class IPickPlayerDeckScreen;
class UICardAwardScreen;
class UIChallengeCardPickScreenBase;
class UIChallengeExitMatchScreen;
class UIChallengeResultsScreen;
class UIQuickChallengeCardPickScreen;
class UIRaceScenarioIntroScreen;
class UIRaceScenarioScreen;

/// The controller that a screen is shown with. Without one, MatchController leads the match.
template <class Controller>
Controller* ControllerOf(const Param& parameter) {
    auto* controller = parameter.As<Controller>();
    return controller ? controller : Game::Find<Controller>().Get();
}

// ---- Picking the hand
class IUIPickPlayerDeckScreenController : public IUIScreenController<IPickPlayerDeckScreen> {
public:
    /// The hand that the screen starts with. It always has five places; an empty one is null.
    virtual CardRecordList GetCurrentHand() = 0;
    virtual void OnHasTransitionedIn(IPickPlayerDeckScreen& screen) = 0;
    /// Called when the hand may play: sets up the match and shows the next screen.
    virtual void OnHandValidate(IPickPlayerDeckScreen& screen) = 0;
};

/// A controller that checks the hand in place of the screen, and tells the player itself what is wrong with it.
class IUIPickPlayerDeckScreenControllerV2 : public IUIPickPlayerDeckScreenController {
public:
    virtual bool CanPlayMatch(IPickPlayerDeckScreen& screen) = 0;
};

// ---- Setting a card against each race
class IUIChallengeCardPickScreenBaseController : public IUIScreenController<UIChallengeCardPickScreenBase> {
public:
    virtual void OnQuitButtonClicked(UIChallengeCardPickScreenBase& screen) = 0;
};

class IUIQuickChallengeCardPickScreenController : public IUIChallengeCardPickScreenBaseController {
public:
    /// Called once, when the last card has been placed.
    virtual void ResolveMatch(UIQuickChallengeCardPickScreen& screen) = 0;
};

// ---- Each race has three screens: head to head, the race, its result. V2 controllers prepare them.
class IUIRaceScenarioScreenController;
class IUIChallengeResultsScreenController;

class IUIRaceScenarioIntroScreenController {
public:
    virtual ~IUIRaceScenarioIntroScreenController() = default;
    virtual IUIRaceScenarioScreenController* RaceScenarioScreenController() = 0;
};

class IUIRaceScenarioIntroScreenControllerV2 : public IUIRaceScenarioIntroScreenController,
                                               public IUIScreenController<UIRaceScenarioIntroScreen> {
public:
    /// The race whose track the screen waits for.
    virtual std::shared_ptr<ChallengeData> CurrentChallenge() const = 0;
};

class IUIRaceScenarioScreenController {
public:
    virtual ~IUIRaceScenarioScreenController() = default;
    virtual IUIChallengeResultsScreenController* ChallengeResultsScreenController() = 0;
};

/// RefreshUI drives the race and adds its score to the match. So it is called once for each race, and never to redraw.
class IUIRaceScenarioScreenControllerV2 : public IUIRaceScenarioScreenController,
                                          public IUIScreenController<UIRaceScenarioScreen> {};

class IUIChallengeResultsScreenController : public IUIScreenController<UIChallengeResultsScreen> {
public:
    virtual IUIRaceScenarioIntroScreenController* RaceScenarioIntroScreenController() = 0;
    /// Shows the buttons and starts to count up the scores.
    virtual void OnHasTransitionedIn(UIChallengeResultsScreen& screen) = 0;
    /// Both show the screen that follows the match.
    virtual void OnSkipMatchPopupYes(UIChallengeResultsScreen& screen) = 0;
    virtual void OnDelayedMatchFinishedSwitchScreen(UIChallengeResultsScreen& screen) = 0;
};

/// RefreshUI reports the race to analytics. So it is called once for each race, and never to redraw.
class IUIChallengeResultsScreenControllerV2 : public IUIChallengeResultsScreenController {};

// ---- The end of the match
class IUIChallengeExitMatchScreenController : public IUIScreenController<UIChallengeExitMatchScreen> {
public:
    /// Called when the player taps to move on.
    virtual void OnSwitchPrevScreen(UIChallengeExitMatchScreen& screen) = 0;
};

/// RefreshUI shows the name of the match and sets the bars, for which most modes use UICardAwardScreen::ShowBars.
class IUICardAwardScreenController : public IUIScreenController<UICardAwardScreen> {
public:
    /// Called once, when no pick is left.
    virtual void OnSwitchToPrevScreen(UICardAwardScreen& screen) = 0;
    /// How many picks the player has earned, no matter how many cards are left on the board.
    virtual int GetNumberOfPicks() = 0;
    virtual int GetNumberOfPrizesUnclaimed() = 0;
    /// Returns null when a failed request has taken the board away.
    virtual std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord() = 0;
};

}  // namespace gridlane
