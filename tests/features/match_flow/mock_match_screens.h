// The screens of a match as a controller sees them, for tests that ask what it tells them.
#pragma once

#include "contracts/ui/i_pick_player_deck_screen.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/match_flow/screens/ui_race_scenario_intro_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"

namespace gridlane {

// Stands in for the screens that a match controller drives, so a test can call the controller and
// then read what it was told. Most members derive from a screen class and override its setters
// with empty bodies. The few setters with a body store their argument in a plain field beside
// them. Those fields hold the latest call and keep no history, so a test has to read them before
// the next call replaces the value.
struct MockMatchScreens {
    struct : Object, IPickPlayerDeckScreen {
        void SetMode(PickPlayerDeckMode) override {}
        void SetRandomHandRequestCallback(std::function<void()>) override {}
        void SetActiveCardDeckGridDragTarget(bool) override {}
        void SetOverrideCardRecordList(CardRecordList) override {}
    } hand;

    struct : UIQuickChallengeCardPickScreen {
        void SetActiveDebugBestScoreButton(bool) override {}
        void SetActiveRefreshButton(bool) override {}
        void SetActiveDebugFillAllSlotsButton(bool) override {}
        void SetActiveDebugResolveMatchButton(bool) override {}
    } pick;

    // The screen class itself is used here with nothing overridden, so calls on it run its own
    // code and leave no record in this struct.
    UIRaceScenarioIntroScreen intro;

    struct : UIRaceScenarioScreen {
        // Of the three arguments only the result is kept. It is the same shared object that the
        // controller holds, so a later change to it shows here too.
        void SetupRaceResults(const ISinglePlayerMatchData*, const std::shared_ptr<ChallengeData>&,
                              const std::shared_ptr<ChallengeResult>& shown) override {
            result = shown;
        }
        // Null until the controller has set up the race.
        std::shared_ptr<ChallengeResult> result;
    } race;

    struct : UIChallengeResultsScreen {
        void SetStarBarsInitialStates(const HighestScoreMatchResolver*, int, const StarPoints&) override {}
        void SetupPlayerCard(const Card&, const ChallengeData&) override {}
        void SetupOpponentCard(const Card&, const ChallengeData&) override {}
        void SetupResultLabelText(ChallengeWinner) override {}
        void SetupAdvicePromptGenerator(const ChallengeData&, const Card&, const Card&, bool, bool) override {}
        void SetupCarInfoDisplays(const ChallengeResult&, WinCondition, const Card&, const Card&) override {}
        void SetWinnerUIElements(ChallengeWinner) override {}
        void ResetWinReasons() override { reasons.clear(); }
        // Replaces the whole list. After a ResetWinReasons without a new call the list is empty,
        // so a test can tell cleared reasons from stale ones.
        void SetWinReasons(const std::vector<std::string>& shown) override { reasons = shown; }
        void SetActiveSkipButton(bool isActive) override { canSkip = isActive; }
        void SetNextRaceButtonActive(bool) override {}
        void SetActiveFBCloudShareButton(bool) override {}
        void SetActiveAdviceButton(bool, bool) override {}
        void DoAnimateMainGain(int, int, bool, int, int) override {}
        void DoAnimateIndividualScores(int, int, int, int, bool) override {}
        void DoAnimateStars(const StarBarMove& shown, bool, const StarPoints&) override { move = shown; }
        std::vector<std::string> reasons;
        // Starts as false, so a false value alone doesn't prove that the controller has switched
        // the button off.
        bool canSkip = false;
        StarBarMove move;
    } results;

    struct : UIChallengeExitMatchScreen {
        void SetResultLabelText(ChallengeWinner) override {}
        void SetStarsWon(int shown) override { stars = shown; }
        void SetBarState(int, int, const StarPoints&) override {}
        void ResetStarBarState() override {}
        void SetActiveNonClubEventInfoObject1(bool) override {}
        void SetActiveNonClubEventInfoObject2(bool) override {}
        void SetActiveStarsProTipTitleLabel(bool) override {}
        void SetActiveStarsProTipLabel(bool) override {}
        void SetStarsProTipLabelText(const std::string&) override {}
        void SetActiveNewLocationLabel(bool) override {}
        void SetNewLocationLabelText(const std::string&) override {}
        // Minus one means that no stars have been reported yet, which keeps a reported zero
        // distinguishable.
        int stars = -1;
    } exit;
};

}  // namespace gridlane
