// Whatever the opening, and whether lessons are switched on or not: every new player gets to win a match.
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "engine/program/random.h"
#include "match/engine/match_resolver.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/lessons.h"
#include "tools/play/features/match.h"
#include "tools/play/features/stories.h"

namespace gridlane {
namespace {

// Plays from a new player's first start to the first won match, doing whatever step is on the
// screen. The parameter pairs an opening with the switch for the lessons. Both are set before the
// first step is taken, and at the end the game and the server must agree on the player.
class OpeningsJourneyTest : public JourneyTest, public testing::WithParamInterface<std::tuple<Opening, bool>> {
protected:
    void FollowToFirstWin() {
        // Asked between steps, when the game may not be running, so both guards have to come
        // before `Find`.
        auto hasWon = [this] {
            return IsRunning() && Game::Exists() &&
                   Game::Find<ISinglePlayerMatchHistoryService>()->GetTotalNumLocationMatchesWon() > 0;
        };
        // The cap turns an endless round of steps into a failure that names the place. 600 steps
        // may be taken; the check fails before the next one.
        for (int taken = 0; !hasWon(); ++taken) {
            ASSERT_LT(taken, 600) << "The player goes round at " << Place();
            AwaitLessonStep(*this);
            TakeLessonStep(*this);
        }
    }
};

TEST_P(OpeningsJourneyTest, LeadsToAWonMatch) {
    auto [opening, hasLessons] = GetParam();
    SetOpening(opening);
    SetFeature("NewFTUE", hasLessons);
    FollowToFirstWin();
    AgreeWithServer();
}

// Three openings, each with and without lessons, make six runs.
INSTANTIATE_TEST_SUITE_P(WithAndWithoutLessons, OpeningsJourneyTest,
                         testing::Combine(testing::Values(Opening::Lessons, Opening::Stories, Opening::None),
                                          testing::Bool()));

/// A graduate of the driving school who presses what a beginner presses: "Fill my hand", the brightest button, the
/// first card. The parameter is the seed for everything that chance decides.
class BeginnerJourneyTest : public JourneyTest, public testing::WithParamInterface<int> {
protected:
    BeginnerJourneyTest() {
        SetOpening(Opening::Lessons);
        Give(gifts::LessonsPassedBefore(""), gifts::StoriesToldBut());
        for (const char* flag : {"ftue_holding_pool", "unlock_multiplayer", "ftue_car_selection", "ftue_skip_match",
                                 "ftue_skip_accelerate_race", "FTUE_OnboardingAchievements", "FTUE_OnboardingCRC"}) {
            Give(gifts::LessonPassed(flag));
        }
        // The seed is set before the game starts, so each parameter replays its own sequence of
        // chances.
        Random::Seed(GetParam());
    }
    /// Returns the lead.
    int Race() {
        // While lessons still lead the player, they are followed up to the choice of the hand,
        // where "AutoFill" can be tapped.
        if (IsBeingTaught()) {
            FollowLessonsTo(*this, "PickPlayerDeckScreen");
        }
        Tap("AutoFill");
        SeeNo("MessagePopup");
        PlayMatch(*this);
        // The lead is read while the result is still on the screen, before the tap on
        // "MATCH_CONTINUE" leaves the match.
        int lead = Game::Find<IMatchEngine>()->CurrentMatchResolver()->PlayerLead();
        Tap("MATCH_CONTINUE");
        return lead;
    }
};

TEST_P(BeginnerJourneyTest, WinsTheFirstMatchesByAHandThatTheGamePicks) {
    ReachHome();
    ReachFirstLocation(*this);
    for (int match = 1; match <= 4; ++match) {
        int lead = 0;
        // The lead starts at 0, so at least one race is run, and a draw is tried again like a
        // defeat. A match gets five attempts at most. Lost ones count too: each lead must stay
        // above -400.
        for (int attempt = 0; lead <= 0; ++attempt) {
            ASSERT_LT(attempt, 5) << "match " << match << " can't be won";
            Tap(MatchTile(*this, match));
            lead = Race();
            EXPECT_GT(lead, -400) << "match " << match;
        }
        PickPrizes(*this);
    }
}

// `Range` leaves out its end, so the seeds are 1 to 5.
INSTANTIATE_TEST_SUITE_P(Five, BeginnerJourneyTest, testing::Range(1, 6));

/// The parameter says at which step of the lessons they are switched off.
class LessonsSwitchedOffTest : public JourneyTest, public testing::WithParamInterface<const char*> {};

TEST_P(LessonsSwitchedOffTest, ThePlayerGoesOnWithoutThem) {
    SetOpening(Opening::Lessons);
    FollowLessonsTo(*this, GetParam());
    Kill();
    // Switched while the game is closed, so that the next start finds the player in the middle of
    // a lesson that no longer exists for them.
    SetFeature("NewFTUE", false);
    // Nothing is played on purpose here: the loop takes what it is shown until it stands at the
    // exit of a match, with 400 steps as its limit.
    for (int taken = 0; AwaitLessonStep(*this) != "ChallengeExitMatchScreen"; ++taken) {
        ASSERT_LT(taken, 400) << "The player goes round at " << Place();
        TakeLessonStep(*this);
    }
    AgreeWithServer();
}

INSTANTIATE_TEST_SUITE_P(At, LessonsSwitchedOffTest,
                         testing::Values("FTUEChooseStarterPackScreen", "GUIDE_UPGRADE_MATCH"));

}  // namespace
}  // namespace gridlane
