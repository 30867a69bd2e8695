// A player in the club war who loses the connection, for a second or while the device sleeps for an hour.
#include "contracts/game/game.h"
#include "features/clubs/clubs_manager.h"
#include "server/clubs/wars.h"
#include "server/players.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/club_screens.h"
#include "tools/play/features/clubs.h"
#include "tools/play/features/events.h"
#include "tools/play/features/match.h"

namespace gridlane {
namespace {

// Each journey plays through the real screens, cuts the sockets at some point and checks that the
// player gets on. `target` names the sector whose battle is played, and holds its value from one
// ChooseBattle to the next.
class LostConnectionTest : public JourneyTest {
protected:
    LostConnectionTest() {
        Give(gifts::Level(500), gifts::Faction(0));
        ReachHome();
    }

    /// Goes home. A player who isn't in a battle gets the cars for one that nobody has begun yet.
    void ChooseBattle() {
        // Whoever is in a battle can't begin another, so the target of the earlier call stays
        // valid.
        if (CurrentWar(Server()).RunningBattleOf(GUID(PlayerOnServer().Id()))) {
            ReachHome();
            return;
        }
        target = CalmBorderSector(Server(), 0);
        Give(gifts::CarsForSector(target));
        // The cars were added on the server, and the game knows them only after loading again.
        Restart();
    }
    /// Ends on the battle's page.
    void FightInBattle() {
        ChooseBattle();
        EnterClubs(*this);
        OpenBattle(*this, target);
        JoinBattle(*this);
        RaceOpponent(*this);
        LeaveLeaderboard(*this);
    }
    // One second passes with the game in front. An hour is spent minimised, so the game gets to
    // see the loss only when it is restored.
    void Lose(Duration time) {
        CutSockets();
        if (time > 1min) {
            Minimise();
            Wait(time);
            Restore();
        } else {
            Wait(time);
        }
    }
    /// Takes the way on from wherever the player is, until they are on the map and nothing more comes.
    void PlayOnToTheMap() {
        // Maps the name of the current place to the one action that leads on from it. The battle's
        // page uses the visit to compare the war as well.
        const std::map<std::string, std::function<void()>> ways{
            {"MessagePopup", [&] { Back(); }},
            {"PickEventMatchScreen", [&] { Tap("ClubTile"); }},
            {"ClubEventRewardScreen", [&] { Tap("ClubEventRewardScreen/Claim"); }},
            {"ClubEndofSeasonRewardScreen", [&] { Tap("ClubEndofSeasonRewardScreen/Claim"); }},
            {"QuickEventMatchScreen", [&] { AgreeOnWarMap(*this), Back(); }},
            {"PickPlayerDeckScreen", [&] { Tap("GoButton"); }},
            {"EventOpponentSkipScreen", [&] { Tap("EventOpponentSkipScreen/PlayButton"); }},
            {"QuickChallengeCardPickScreenWithOpponentHand", [&] { PlaceCards(*this); }},
            {"RaceScenarioScreen", [&] { SkipMatch(*this); }},
            {"ChallengeExitMatchScreen", [&] { Tap("@0.5,0.05"); }},
            {"EventLeaderboardScreen", [&] { Tap("EventLeaderboardScreen/Continue"); }},
        };
        for (int steps = 0; steps < 30; ++steps) {
            // Waiting before looking gives a late message or reward time to cover the map; only a
            // map still in front after three seconds counts as reached.
            Wait(3s);
            std::string place = Place();
            if (place == "ClubsMapScreen") {
                return;
            }
            if (auto way = ways.find(place); way != ways.end()) {
                way->second();
            } else {
                // Other unknown places are given another round, as they may pass by themselves. A
                // failure here ends only this function, and its caller goes on.
                ASSERT_NE(place, "BootSplashScreen") << "the game wants to be loaded again";
            }
        }
        FAIL() << "no way to the map from " << Place();
    }

    std::string target;
};

TEST_F(LostConnectionTest, LeavesAWayOnFromEachScreenAndTheServersWarOnTheMap) {
    // Each step starts on the screen where the one before it ended, so they work only in this
    // order. The first also clears away rewards from battles that ended in an earlier round.
    const std::pair<const char*, std::function<void()>> road[] = {
        {"the map", [&] { EnterClubs(*this), PlayOnToTheMap(); }},
        {"the battle's page", [&] { OpenBattle(*this, target); }},
        {"the hand", [&] { Tap("QuickEventMatchScreen/PlayButton"), FillHand(*this); }},
        {"the opponents", [&] { Tap("GoButton"), See("EventOpponentSkipScreen"); }},
        {"the cards",
         [&] { Tap("EventOpponentSkipScreen/PlayButton"), See("QuickChallengeCardPickScreenWithOpponentHand"); }},
        {"the race", [&] { PlaceCards(*this), See("RaceScenarioScreen"); }},
        {"the result", [&] { SkipMatch(*this); }},
        {"the leaderboard", [&] { Tap("@0.5,0.05"), See("EventLeaderboardScreen"); }},
    };
    // Two lengths of loss on eight screens make 16 rounds.
    for (Duration time : {Duration(1s), Duration(1h)}) {
        for (size_t place = 0; place < std::size(road); ++place) {
            SCOPED_TRACE(fmt::format("{} s on {}", time.count(), road[place].first));
            ChooseBattle();
            // Walks from the start up to and including the chosen place: for "the hand", at index
            // 2, these are steps 0, 1 and 2.
            for (size_t step = 0; step <= place; ++step) {
                road[step].second();
            }
            Lose(time);
            PlayOnToTheMap();
            AgreeOnWarMap(*this);
        }
    }
    AgreeWithServer();
}

TEST_F(LostConnectionTest, ABattlesPageFollowsItsBattleAgainOnceTheMessageIsRead) {
    FightInBattle();
    Wait(2min);
    // Kept to show later that the sync updates this same object, which the open page follows, and
    // doesn't replace it.
    const std::shared_ptr<ClubEvent> battle = SectorNamed(target).m_clubEvent;
    int lines = battle->EventGL()->m_leaderboardData.Count();
    ASSERT_GT(lines, 2);

    CutSockets();
    See("CLUB_EVENTS_SOCKET_CLOSE_ERROR");
    Back();
    Wait(5s);
    AgreeOnWarMap(*this);
    EXPECT_EQ(SectorNamed(target).m_clubEvent, battle);
    // Others may have joined in the meantime, so more lines are fine, but fewer would mean that
    // the sync has dropped some.
    EXPECT_GE(battle->EventGL()->m_leaderboardData.Count(), lines) << "the sync keeps the leaderboard";

    CutSockets();
    // The battle ends while the message is still open. Once it is read, the page has to tell the
    // end first and then lead to the reward.
    Wait(21min);
    Back();
    See("CLUB_EVENT_DETAIL_SCREEN_ENDED");
    Back();
    See("ClubEventRewardScreen");
}

TEST_F(LostConnectionTest, ALossBehindAnotherMessageIsMadeGoodOnTheMapAndNotTold) {
    FightInBattle();
    Wait(21min);
    See("CLUB_EVENT_DETAIL_SCREEN_ENDED");
    // The message about the battle's end is still open at this moment, so the loss happens behind
    // it.
    CutSockets();
    Wait(2s);
    Back();
    // Leaves time for a late message about the loss, which the check below would then find.
    Wait(10s);
    EXPECT_FALSE(Shows("CLUB_EVENTS_SOCKET_CLOSE_ERROR"));
    PlayOnToTheMap();
    AgreeOnWarMap(*this);
}

TEST_F(LostConnectionTest, WhoGetsNoPlaceInTheSeasonIsNotConnectedAgain) {
    Disturb(R"({"path": "api/game/factionseason/join", "with": {"factionSeasonPlayerData": null}})");
    EnterClubs(*this);
    See("MessagePopup");
    Back();
    // Long enough for an attempt to connect again, which would be refused in the same way and
    // bring the message back.
    Wait(10s);
    EXPECT_FALSE(Game::ClubsManager()->IsConnectedOrConnecting());
    EXPECT_EQ(Place(), "PickEventMatchScreen");
}

TEST_F(LostConnectionTest, AMatchInABattleThatIsOverIsRefusedWithASentence) {
    FightInBattle();
    Tap("QuickEventMatchScreen/PlayButton");
    // Set only now, after the real match in FightInBattle, so that just the next request gets an
    // answer without opponents.
    Disturb(R"({"path": "api/game/clubevents/matchmake", "with": {"opponents": null}})");
    Tap("GoButton");
    See("CLUB_START_MATCH_RESULT_ENDED");
    Back();
    // The way back leads to the map and not to the page of a battle that is over.
    See("ClubsMapScreen");
}

}  // namespace
}  // namespace gridlane
