/*
 * Checks who wins a race and with what score, first from statistics filled in by hand and then
 * from results sent by a server. ChallengeResolver judges both: DetermineMatchWinner works on a
 * finished ChallengeResult, while ResolveChallenge and SkipChallenge make one from a race and two
 * cards. A server's result takes the place of the local simulation, which runs when none is given.
 * The last test covers the resampling of graphs to a given number of values.
 */
#include "engine/core/json.h"
#include "match/results/challenge_resolver.h"
#include "network/records/match_records.h"
#include "tests/match/made_races.h"

namespace gridlane {
namespace {

using RaceResultTest = RaceTest;

ChallengeStats Stats(float time, float speed, bool isDNF = false, float distance = 400) {
    ChallengeStats stats;
    stats.m_timeTaken = time;
    stats.m_highestSpeedReached = speed;
    stats.m_distanceTravelled = distance;
    stats.m_DNF = isDNF;
    return stats;
}

TEST_F(RaceResultTest, WinnerAndScore) {
    struct Case {
        const char* race;  // win condition, score multiplier, first two sections
        ChallengeStats car1;
        ChallengeStats car2;
        ChallengeWinner winner;
        int score;
    };
    using enum ChallengeWinner;
    // In the plain rows the score is 1000 times the lead divided by the loser's figure: 5 s on 25
    // s gives 200, and a speed lead of 10 on 40 gives 250. A lead of 0.01 s still earns 50, and a
    // loser at speed 0 costs 1000. A multiplier of 0 counts as 1. One DNF gives the other car 250.
    // After two DNFs the longer distance wins 50, unless the first section is GoFasterThan, when
    // the higher speed does.
    for (const Case& c : std::initializer_list<Case>{
             {"FirstToFinish,1,,", Stats(20, 0), Stats(25, 0), Car1, 200},
             {"FirstToFinish,1,,", Stats(20, 0), Stats(19.99f, 0), Car2, 50},
             {"FirstToFinish,2.5,,", Stats(20, 0), Stats(25, 0), Car1, 500},
             {"FirstToFinish,0,,", Stats(20, 0), Stats(25, 0), Car1, 200},
             {"FirstToFinish,1,,", Stats(20, 0), Stats(20, 0), Draw, 0},
             {"TopSpeed,1,,", Stats(0, 40), Stats(0, 50), Car2, 250},
             {"TopSpeed,1,,", Stats(0, 40), Stats(0, 0), Car1, 1000},
             {"FirstToFinish,1,,", Stats(20, 0, true), Stats(90, 0), Car2, 250},
             {"FirstToFinish,1,,", Stats(9, 50, true, 90), Stats(9, 40, true, 100), Car2, 50},
             {"FirstToFinish,1,GoFasterThan,", Stats(9, 50, true, 90), Stats(9, 40, true, 100), Car1, 50},
             {"FirstToFinish,1,Ignore,GoFasterThan", Stats(9, 50, true, 90), Stats(9, 40, true, 100), Car2, 50},
         }) {
        // The rows end before the last column, so the added text fills SurfaceType 0 and leaves
        // the section columns as they are.
        auto race = MakeRace("Win Condition,Score Multiplier,SpeedHandler 0,SpeedHandler 1,SurfaceType 0",
                             c.race + std::string(",Ice"));
        ChallengeResult result(race, nullptr, nullptr);
        result.m_car1Stats = c.car1;
        result.m_car2Stats = c.car2;
        ChallengeResolver().DetermineMatchWinner(*race, result);
        EXPECT_EQ(result.m_winner, c.winner) << c.race;
        EXPECT_EQ(result.Car1Score(), c.winner == Car1 ? c.score : 0) << c.race;
        EXPECT_EQ(result.Car2Score(), c.winner == Car2 ? c.score : 0) << c.race;
    }
}

TEST_F(RaceResultTest, TheServersWordHolds) {
    auto race = Race("Quarter Mile");
    auto fast = Stock("Havskum Turbo", 2009);
    auto slow = Stock("Toupie", 1949);
    PlayerResultDto lost;
    lost.result = "DNF";
    lost.time = 3;
    lost.distance = 20;
    lost.speed = 9;
    // Only the upper-case DNF counts as one. If "dnf" did too, car 2 would win on distance with
    // 50, not with the 250 expected below.
    ServerChallengeResult server{ServerChallengeResult::ResultData(lost),
                                 ServerChallengeResult::ResultData(
                                     ParseJson(R"({"time": 35, "distance": 402.5, "speed": 17.5, "result": "dnf"})"))};
    ChallengeResolver resolver;
    for (const auto& result :
         {resolver.ResolveChallenge(race, fast, slow, &server), resolver.SkipChallenge(race, fast, slow, server)}) {
        EXPECT_EQ(result->m_winner, ChallengeWinner::Car2);
        EXPECT_EQ(result->Car2Score(), 250);
        EXPECT_EQ(result->m_car2Stats.m_timeTaken, 35);
    }
    // Without a server's result the race is simulated and the faster car wins, so the win of car 2
    // above can only come from the server.
    EXPECT_EQ(resolver.ResolveChallenge(race, fast, slow, nullptr)->m_winner, ChallengeWinner::Car1);

    lost.time.reset();
    EXPECT_ANY_THROW(ServerChallengeResult::ResultData{lost});
}

TEST_F(RaceResultTest, GraphsForPictures) {
    std::vector<float> graph{0, 2, 4, 6, 8};
    // The ten samples lie half a graph step apart and the values are halved. Sample 3 falls at
    // 1.5, between 2 and 4, so 3 becomes 1.5. Sample 9 would fall at 4.5, past the end, and
    // repeats the last value.
    EXPECT_THAT(ChallengeResult::Resample(graph, 10, 5, 2),
                testing::ElementsAre(0, 0.5f, 1, 1.5f, 2, 2.5f, 3, 3.5f, 4, 4));
    EXPECT_THAT(ChallengeResult::Resample({}, 10, 5, 2), testing::IsEmpty());
}

}  // namespace
}  // namespace gridlane
