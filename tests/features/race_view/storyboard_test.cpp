/*
 * Plans the camera shots of made-up races and checks when each shot starts, whom it shows and from
 * where. A Drive gives a car's distance over time; RaceOf samples two of them into a Playback,
 * WithPlaces supplies the spots where a camera may stand, and PlanShots turns both into a list of
 * shots. No scene is needed, so the expected times follow from simple speeds over 600 m.
 */
#include "features/race_view/cameras/storyboard.h"

#include <gmock/gmock.h>

namespace gridlane {

namespace {

constexpr float kFinish = 600;

/// Where a car is after so many seconds.
using Drive = std::function<float(float)>;

// Samples the drive until the car is at or past the finish, so the time taken is that of the last
// sample. At 30 m/s that is about 20 s. A drive that never reaches 600 m would keep this loop
// running for ever.
ChallengeStats Driven(const Drive& drive) {
    ChallengeStats stats;
    while (stats.m_distanceGraph.empty() || stats.m_distanceGraph.back() < kFinish) {
        stats.m_timeTaken = static_cast<float>(stats.m_distanceGraph.size()) / RaceGraphs::kSamplesASecond;
        stats.m_distanceGraph.push_back(drive(stats.m_timeTaken));
    }
    return stats;
}

Playback RaceOf(const Drive& player, const Drive& opponent) {
    auto result = std::make_shared<ChallengeResult>();
    result->m_car1Stats = Driven(player);
    result->m_car2Stats = Driven(opponent);
    Playback race{.result = result};
    // Needs the result in place, since the longest time comes from both cars' statistics.
    race.animDuration = race.LongestTime();
    return race;
}

Drive At(float metresASecond) {
    return [=](float time) { return metresASecond * time; };
}

/// Places every 150 m, a few metres beside the road.
Stage WithPlaces() {
    // The position is captured by value, as the function outlives this call. The opponent passes
    // at 5 m from the camera and the player at 9 m, so the opponent can come between the camera
    // and the player.
    auto placeAt = [](float along) {
        return Stage::Place{along, [=](Racer racer, float distance) {
                                return glm::vec3(racer == Racer::Player ? 9 : 5, 0, distance - along);
                            }};
    };
    Stage stage{.finish = kFinish, .beyondFinish = {placeAt(kFinish + 15), placeAt(kFinish + 15)}};
    // Gives places at 150, 300 and 450 m; the finish has its own two, one for each racer, 15 m
    // beyond the line.
    for (float along = 150; along < kFinish; along += 150) {
        stage.places.push_back(placeAt(along));
    }
    return stage;
}

TEST(StoryboardTest, ShotsLastAFewSecondsAndNoneBeginsWhileTheLeadChanges) {
    // Against a steady 20 m/s the lead is 6 * sin(time / 2), which changes sides every 2 * pi
    // seconds.
    auto swings = [](float time) { return 20 * time + 6 * std::sin(time / 2); };
    Playback race = RaceOf(swings, At(20));
    std::vector<Shot> shots = PlanShots(race, WithPlaces());
    ASSERT_GT(shots.size(), 5u);
    for (size_t i = 2; i < shots.size(); ++i) {  // the first lasts only until the cars come near
        EXPECT_GT(shots[i].start - shots[i - 1].start, 2);
        EXPECT_LT(shots[i].start - shots[i - 1].start, 8);
        // The signed distance to the nearest change of lead: a start at 12.0 s gives 12.0 - 12.57
        // = -0.57 and passes, one at 12.3 s gives -0.27 and fails.
        float sinceChange = std::remainder(shots[i].start, 2 * std::numbers::pi_v<float>);
        EXPECT_GT(std::abs(sinceChange), 0.5f) << "the cars pass each other";
    }
    EXPECT_EQ(shots.back().from, Shot::From::Finish) << "for both cars";
}

TEST(StoryboardTest, TheWinnerIsAwaitedAndRollsOutBeforeTheLoserIsFollowedHome) {
    for (bool isWon : {true, false}) {
        Playback race = isWon ? RaceOf(At(30), At(20)) : RaceOf(At(20), At(30));
        std::vector<Shot> shots = PlanShots(race, WithPlaces());
        Racer winner = isWon ? Racer::Player : Racer::Opponent;
        auto finish = std::ranges::find(shots, Shot::From::Finish, &Shot::from);
        ASSERT_NE(finish, shots.end());
        EXPECT_EQ(finish->whom, winner);
        // At 30 m/s the winner needs 20 s for 600 m and the loser at 20 m/s needs 30 s. The shots
        // at the line begin a little over two seconds before each arrival, and the winner's
        // roll-out one second after the first.
        EXPECT_NEAR(finish->start, 20 - 2.2f, 0.1f);
        EXPECT_EQ(std::next(finish)->from, Shot::From::RollOut);
        EXPECT_EQ(std::next(finish)->whom, winner);
        EXPECT_NEAR(std::next(finish)->start, 20 + 1, 0.1f);
        EXPECT_NE(shots.back().whom, winner);
        EXPECT_EQ(shots.back().from, Shot::From::Finish);
        EXPECT_NEAR(shots.back().start, 30 - 2.3f, 0.1f);
        EXPECT_TRUE(std::any_of(shots.begin(), finish, [](const Shot& shot) { return shot.whom == Racer::Opponent; }))
            << "an opponent far away is visited";
    }
}

TEST(StoryboardTest, EachWinnerIsAwaitedWhereThatCarIsInSight) {
    Playback race = RaceOf(At(20), At(30));
    Stage stage = WithPlaces();
    // Copied before it is replaced, or the new function would call itself. Index 1 is the
    // opponent's place, and the opponent wins here.
    auto wayTo = stage.beyondFinish[1].wayTo;
    stage.beyondFinish[1].wayTo = [&](Racer racer, float distance) {
        return distance < kFinish - 30 ? std::nullopt : wayTo(racer, distance);
    };
    std::vector<Shot> shots = PlanShots(race, stage);
    // The car is in sight from 570 m on, which it reaches at 570 / 30 = 19 s, so the shot starts
    // later than the usual 17.8 s.
    EXPECT_NEAR(std::ranges::find(shots, Shot::From::Finish, &Shot::from)->start, 19, 0.2f);
}

TEST(StoryboardTest, WhereSpeedDecidesTheSecondCarAtTheLineMayBeAwaited) {
    Playback race = RaceOf(At(30), At(20));
    // The player is first at the line, but the result names the other car as winner, so the
    // planner may not assume that the first to arrive has won.
    race.result->m_winner = ChallengeWinner::Car2;
    Shot last = PlanShots(race, WithPlaces()).back();
    EXPECT_EQ(last.from, Shot::From::Finish);
    EXPECT_EQ(last.whom, Racer::Opponent);
}

TEST(StoryboardTest, NobodyDrivesBetweenACameraAndTheCarThatItShows) {
    // From the second second on the opponent is 20 m ahead, and so passes each place one second
    // before the player.
    Playback race = RaceOf(At(20), [](float time) { return 20 * time + std::min(20.f, 10 * time); });
    std::vector<Shot> shots = PlanShots(race, WithPlaces());
    // Without some roadside shots the loop below would prove nothing.
    EXPECT_GE(std::ranges::count(shots, Shot::From::Roadside, &Shot::from), 2);
    for (float along = 150; along < kFinish; along += 150) {
        // At this moment the opponent is 10 m short of the place: for 150 m it is 6 s, with the
        // opponent at 140 m. The shot running then is the one before the first that starts later.
        float opponentPasses = (along - 30) / 20;
        auto next = std::ranges::upper_bound(shots, opponentPasses, {}, &Shot::start);
        EXPECT_NE(std::prev(next)->from, Shot::From::Roadside) << along;
    }
}

TEST(StoryboardTest, ACarThatIsStuckIsNotAwaitedAtTheLine) {
    Playback race = RaceOf(At(20), At(30));
    ChallengeStats& stuck = race.result->m_car2Stats;
    stuck.m_DNF = true;
    // Caps the faster car at 200 m, so its distance graph never reaches the line.
    for (float& metres : stuck.m_distanceGraph) {
        metres = std::min(metres, 200.f);
    }
    std::vector<Shot> shots = PlanShots(race, WithPlaces());
    EXPECT_EQ(shots.back().from, Shot::From::Finish);
    EXPECT_EQ(shots.back().whom, Racer::Player);
    // Now both cars are stuck, and no shot may wait at the finish at all.
    race.result->m_car1Stats = stuck;
    EXPECT_EQ(std::ranges::count(PlanShots(race, WithPlaces()), Shot::From::Finish, &Shot::from), 0);
}

TEST(StoryboardTest, ACameraThatSlowsACloseRaceDownHasTheFinishForItself) {
    Stage stage = WithPlaces();
    stage.slowMotionFrom = kFinish - 20;
    stage.slowMotionWithin = 10;
    // When the winner arrives after 20 s, the other car is at 596 m, 4 m behind and within the 10
    // m for slow motion. At 29 m/s it is at 580 m, too far back, and the usual finish shot stays.
    EXPECT_NE(PlanShots(RaceOf(At(30), At(29.8f)), stage).back().from, Shot::From::Finish);
    EXPECT_EQ(PlanShots(RaceOf(At(30), At(29)), stage).back().from, Shot::From::Finish);
}

}  // namespace

}  // namespace gridlane
