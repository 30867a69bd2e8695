// What the screens of a match ask of the mode that shows them. A controller comes as the screen's parameter, and is
// handed on from one screen to the next.
#pragma once

#include <memory>

#include "contracts/cards/card_fwd.h"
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

/// A controller as the parameter of the next screen.
template <class Controller>
Param AsParam(Controller* controller) {
    return dynamic_cast<Object*>(controller);
}

// ---- Picking the hand
class IUIPickPlayerDeckScreenController : public IUIScreenController<IPickPlayerDeckScreen> {
public:
    /// The hand to begin with: five cards, null for an empty slot.
    virtual CardRecordList GetCurrentHand() = 0;
    virtual void OnHasTransitionedIn(IPickPlayerDeckScreen& screen) = 0;
    /// The hand may play: sets up the match and shows the next screen.
    virtual void OnHandValidate(IPickPlayerDeckScreen& screen) = 0;
};

/// Checks the hand in place of the screen, and tells the player itself what is wrong with it.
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
    /// Once, when the last card is placed.
    virtual void ResolveMatch(UIQuickChallengeCardPickScreen& screen) = 0;
};

// ---- Each race: head to head, the race, its result. All modes of the game are V2: they prepare the screen themselves.
// With a plain controller, or without any, the screen does it.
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
    /// The one whose track the screen waits for.
    virtual std::shared_ptr<ChallengeData> CurrentChallenge() const = 0;
};

class IUIRaceScenarioScreenController {
public:
    virtual ~IUIRaceScenarioScreenController() = default;
    virtual IUIChallengeResultsScreenController* ChallengeResultsScreenController() = 0;
};

/// Its RefreshUI drives and scores the race: once for each, never to redraw.
class IUIRaceScenarioScreenControllerV2 : public IUIRaceScenarioScreenController,
                                          public IUIScreenController<UIRaceScenarioScreen> {};

class IUIChallengeResultsScreenController : public IUIScreenController<UIChallengeResultsScreen> {
public:
    virtual IUIRaceScenarioIntroScreenController* RaceScenarioIntroScreenController() = 0;
    /// Shows the buttons and starts the counting.
    virtual void OnHasTransitionedIn(UIChallengeResultsScreen& screen) = 0;
    /// Both show the screen that follows the match.
    virtual void OnSkipMatchPopupYes(UIChallengeResultsScreen& screen) = 0;
    virtual void OnDelayedMatchFinishedSwitchScreen(UIChallengeResultsScreen& screen) = 0;
};

/// Its RefreshUI reports the race to the analytics: once for each, never to redraw.
class IUIChallengeResultsScreenControllerV2 : public IUIChallengeResultsScreenController {};

// ---- The end of the match
class IUIChallengeExitMatchScreenController : public IUIScreenController<UIChallengeExitMatchScreen> {
public:
    /// The player moves on.
    virtual void OnSwitchPrevScreen(UIChallengeExitMatchScreen& screen) = 0;
};

/// Its RefreshUI names the match and sets the bars: UICardAwardScreen::ShowBars does what most want.
class IUICardAwardScreenController : public IUIScreenController<UICardAwardScreen> {
public:
    /// Once, when no pick is left.
    virtual void OnSwitchToPrevScreen(UICardAwardScreen& screen) = 0;
    /// Those that the player has earned, whatever is left on the board.
    virtual int GetNumberOfPicks() = 0;
    virtual int GetNumberOfPrizesUnclaimed() = 0;
    /// The board; null when a failed request has taken it away.
    virtual std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord() = 0;
};

}  // namespace gridlane
