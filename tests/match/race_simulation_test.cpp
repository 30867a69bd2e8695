
/*
 * Runs cards over races in the simulation and checks times, speeds, graphs and reasons for not
 * finishing. Most tests go through Drive, which hands a race and a card to one
 * ChallengeResolverHelper and returns its ChallengeStats. The graphs hold one value for each
 * sixtieth of a second and are asked for only where a test reads them. Some results must match to
 * the last bit, while others are compared with a simple calculation, with two other models or with
 * a batch run, each within its own tolerance.
 */
#include "foundation/maths/samples.h"
#include "spare/match/challenge_resolver_helper_d.h"
#include "spare/match/new_physics.h"
#include "tests/match/made_races.h"
#include "tools/balancing/race_batch.h"

namespace gridlane {
namespace {

class RaceSimulationTest : public RaceTest {
protected:
    // The solver takes the server's figures before the flag for records, the reverse of the order
    // here. Modified braking is set again on each call, so it holds even after a test has reset
    // the solver.
    ChallengeStats Drive(const ChallengeData& race, const CardRecord& card, bool records = false,
                         const ServerChallengeResult::ResultData* server = nullptr) {
        m_solver.SetUseModifiedBraking(true);
        return m_solver.CalculateChallengeResult(race, card, server, records);
    }
    // One solver serves all the calls in a test, so a switch set between two calls also affects
    // the later one. Each test gets a fresh fixture and with it a fresh solver.
    ChallengeResolverHelper m_solver;
};

/// Replays and the server rely on these bits. A change here needs a new version of the game and of its server.
TEST_F(RaceSimulationTest, SameBitsForEver) {
    struct Case {
        const char* race;
        const char* car;
        int year;
        float time;
        float highestSpeed;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"Kilometre", "Dabchick", 1961, 32.0163498f, 42.1968575f},
             {"Harbour Circuit", "Girandola Circuit", 2018, 37.2496033f, 37.7194595f},
             {"Old Town", "Ricochet Rally", 1985, 30.0330467f, 33.2188797f},
             {"Hill Climb Wet", "Havskum Turbo", 2009, 54.7993355f, 39.0964394f},
             {"Descent", "Toupie", 1949, 60.5825806f, 18.7756805f},
             {"Forest Stage", "Nordwand Winter", 2014, 53.282692f, 36.4280357f},
             {"Race to 100", "Linde", 1991, 17.1999092f, 44.7188034f},
         }) {
        auto card = Stock(c.car, c.year);
        ChallengeStats stats = Drive(*Race(c.race), *card);
        // EXPECT_EQ compares floats without tolerance. Nine significant digits are enough to give
        // back the same float, so the printed number can stand in the table as it is.
        EXPECT_EQ(stats.m_timeTaken, c.time) << fmt::format("{} {:.9g}", c.race, stats.m_timeTaken);
        EXPECT_EQ(stats.m_highestSpeedReached, c.highestSpeed)
            << fmt::format("{} {:.9g}", c.race, stats.m_highestSpeedReached);
    }
}

TEST_F(RaceSimulationTest, FollowsThePerformanceCurve) {
    for (const CardData* car : {&Car(1), &Car(4), &Car(7)}) {
        CardRecord card(*car, true);
        PerformanceCurve curve = car->Curve();
        // The road is straight and dry, so the engine's curve should be all that sets the speed.
        ChallengeStats stats = Drive(*MakeRace("SurfaceType 0", "AsphaltDry", Points(1001)), card, true);
        float speed = 0;
        for (size_t step = 0; step < 600 && speed < 0.95f * curve.topSpeed; ++step) {
            // One step of a sixtieth of a second: find the time at which the curve reaches this
            // speed, take the acceleration there and add it. The sum is compared after the step,
            // so m_speedGraph[0] is the speed at the end of the first step, not the standing
            // start.
            speed += curve.GetModelCurveAcceleration(curve.GetModelCurveTimeFromSpeed(speed)) / 60;
            // The count covers the whole run. A car short of grip at even one step is not
            // compared, since its speed then no longer follows from the curve alone.
            if (std::ranges::count(stats.m_isTractionLimited, true) == 0) {
                ASSERT_NEAR(stats.m_speedGraph[step], speed, 0.002f) << car->Name() << " after step " << step;
            }
        }
    }
}

TEST_F(RaceSimulationTest, BrakesInTimeForEveryCorner) {
    for (const char* name : {"Harbour Circuit", "Speedway", "Forest Stage"}) {
        ChallengeStats stats = Drive(*Race(name), *Stock("Havskum Turbo", 2009), true);
        // Starts at 1 because each speed is compared with the one before it. A loss of 0.5 m/s in
        // a sixtieth of a second would be a braking of 30 m/s².
        for (size_t i = 1; i < stats.m_speedGraph.size(); ++i) {
            // The brakes can't do more in a step. If a driver braked too late, the limit of the corner would slow the
            // car down at once.
            ASSERT_LT(stats.m_speedGraph[i - 1] - stats.m_speedGraph[i], 0.5f) << name << " at step " << i;
        }
        // Shows that the corners do call for braking; a car that never had to slow down would pass
        // the loop above as well.
        EXPECT_TRUE(std::ranges::count(stats.m_isBraking, true) > 10) << name;
    }
}

TEST_F(RaceSimulationTest, LowCarsCantPassSteepRamps) {
    Points points(300);
    // The points lie a metre apart, so the ramp stands at about 100 m, where the car is expected
    // to stop dead.
    points[100].m_rampAngle = 0.45f;
    auto low = Stock("Dabchick", 1961);
    auto race = MakeRace("SurfaceType 0", "AsphaltDry", points);
    ChallengeStats stats = Drive(*race, *low);
    EXPECT_TRUE(stats.m_DNF && stats.m_DNFDeadStop);
    EXPECT_EQ(stats.m_finalSpeed, 0);
    EXPECT_NEAR(stats.m_distanceTravelled, 100, 1);

    points[100].m_speedLimitMPS = 10;  // a limit of its own says that the ramp can be passed
    stats = Drive(*MakeRace("SurfaceType 0", "AsphaltDry", points), *low, true);
    EXPECT_FALSE(stats.m_DNF);
    EXPECT_NEAR(stats.m_speedOverDistanceGraph[101], 10, 0.5f);
}

TEST_F(RaceSimulationTest, TargetSpeedsThatACarNeverReaches) {
    auto slow = Stock("Toupie", 1949);
    auto fast = Stock("Havskum Turbo", 2009);
    auto race = MakeRace("SurfaceType 0,SpeedHandler 0,Target 0,SpeedHandler 1",
                         "AsphaltDry,GoFasterThan,100,ChallengeFinished", Points(1501));
    EXPECT_TRUE(Drive(*race, *slow).m_DNF);
    ChallengeStats stats = Drive(*race, *fast);
    EXPECT_FALSE(stats.m_DNF);
    // The target of 100 is in miles per hour, which is 44.7 m/s. The race ends as soon as the car
    // is that fast, well before the end of the road.
    EXPECT_NEAR(stats.m_finalSpeed, 44.7f, 0.2f);
    EXPECT_LT(stats.m_distanceTravelled, 400);
}

TEST_F(RaceSimulationTest, LoopsEndBySectionsOrAtLast) {
    auto card = Stock("Toupie", 1949);
    std::string columns = "SurfaceType 0,Track Loops,SpeedHandler 0,Target 0,SpeedHandler 1";
    ChallengeStats stats =
        Drive(*MakeRace(columns, "AsphaltDry,TRUE,DoNumLaps,2,ChallengeFinished", Points(200)), *card);
    EXPECT_FALSE(stats.m_DNF);
    // The target of 2 is met after about 200 m, one round of 200 points a metre apart.
    EXPECT_NEAR(stats.m_distanceTravelled, 200, 1);

    // With the section columns empty nothing ends the loop, so the car drives until kLongestRace
    // stops it, and that counts as a DNF.
    stats = Drive(*MakeRace(columns, "AsphaltDry,TRUE,,,", Points(200)), *card);
    EXPECT_TRUE(stats.m_DNF);
    EXPECT_NEAR(stats.m_timeTaken, RaceRules::kLongestRace, 1);
}

TEST_F(RaceSimulationTest, GraphsLeadToTheServersFigures) {
    auto card = Stock("Dabchick", 1961);
    auto race = MakeRace("SurfaceType 0", "AsphaltDry");
    ServerChallengeResult::ResultData server(12.34f, 410, 50, false);
    ChallengeStats stats = Drive(*race, *card, true, &server);
    EXPECT_EQ(stats.m_timeTaken, 12.34f);
    for (size_t size : {stats.m_speedGraph.size(), stats.m_distanceGraph.size(), stats.m_leanAngles.size(),
                        stats.m_isBraking.size(), stats.m_isTractionLimited.size()}) {
        // 12.34 s at 60 values a second make 740.4, cut down to 740. The graphs must agree in
        // length because one step index is used for them all.
        EXPECT_EQ(size, 740u);
    }
    EXPECT_NEAR(stats.m_distanceGraph.back(), 410, 0.01f);
    EXPECT_NEAR(Max(stats.m_speedGraph), 50, 0.01f);

    Points wall(200);
    wall[0].m_rampAngle = 0.45f;  // the race ends with its first step
    server.m_time = 1;
    stats = Drive(*MakeRace("SurfaceType 0", "AsphaltDry", wall), *card, true, &server);
    // A single step has to be stretched to the server's one second, which is 60 values.
    EXPECT_EQ(stats.m_speedGraph.size(), 60u);
}

TEST_F(RaceSimulationTest, OtherModelsAgreeOnAStraightRoad) {
    auto race = Race("Kilometre");
    for (const CardData* car : {&Car(1), &Car(4), &Car(7)}) {
        CardRecord card(*car, true);
        float time = Drive(*race, card).m_timeTaken;
        // On a straight road the tolerance is in seconds. On the roads with corners below it is a
        // fifth of the time, as the models differ more there.
        EXPECT_NEAR(CalculateChallengeResult_NewPhysics(*race, card).m_timeTaken, time, 0.3f);
        EXPECT_NEAR(ChallengeResolverHelper_D().CalculateChallengeResult(*race, card, false).m_timeTaken, time, 0.1f);
    }
    // They also get cars round corners, in nearly the same time.
    for (const char* name : {"Harbour Circuit", "Hill Climb", "Forest Stage"}) {
        auto card = Stock("Nordwand Winter", 2014);
        float time = Drive(*Race(name), *card).m_timeTaken;
        EXPECT_NEAR(CalculateChallengeResult_NewPhysics(*Race(name), *card).m_timeTaken / time, 1, 0.2f);
        EXPECT_NEAR(ChallengeResolverHelper_D().CalculateChallengeResult(*Race(name), *card, false).m_timeTaken / time,
                    1, 0.2f);
        ChallengeResolverHelper_D exact;
        exact.SetUseNewBrakingAI(true);
        exact.SetUseNewBrakingConvolution(true);
        ChallengeStats smoothed = exact.CalculateChallengeResult(*Race(name), *card, false);
        EXPECT_NEAR(smoothed.m_timeTaken / time, 1, 0.2f);
        EXPECT_THAT(smoothed.m_isTractionLimited, testing::SizeIs(smoothed.m_isBraking.size()));
        m_solver.SetUseNewBrakingAI(true);
        m_solver.SetUseNewBrakingConvolution(true);
        EXPECT_NEAR(Drive(*Race(name), *card).m_timeTaken / time, 1, 0.2f);
        // The solver is shared, so without this the new braking would still be on when the next
        // road's time for comparison is taken.
        m_solver.Reset();
    }
}

TEST_F(RaceSimulationTest, ARaceWithoutTrackIsAnError) {
    auto card = Stock("Toupie", 1949);
    ChallengeData nowhere;
    EXPECT_THROW(Drive(nowhere, *card), std::invalid_argument);
    // The batch has to hand the exception of a race on to its caller, just as a single run does.
    std::vector<RaceEntry> entries(20, {&nowhere, card.get()});
    EXPECT_THROW(RaceAll(entries), std::invalid_argument);
}

TEST_F(RaceSimulationTest, ManyAtOnceGiveTheSame) {
    std::vector<std::shared_ptr<CardRecord>> cards;
    std::vector<RaceEntry> entries;
    auto race = Race("Kart Track");
    for (size_t i = 0; i < 50; ++i) {
        // The entries hold plain pointers, so the cards vector must keep the records alive until
        // the batch is done. Growing the vector moves the shared pointers but not the records.
        cards.push_back(std::make_shared<CardRecord>(*DesignTable<CardList>()->AllCards()[i], true));
        entries.push_back({race.get(), cards.back().get()});
    }
    std::vector<ChallengeStats> together = RaceAll(entries);
    for (size_t i = 0; i < cards.size(); ++i) {
        // Results come back in the order of the entries, and must equal those of single runs
        // exactly, without tolerance.
        EXPECT_EQ(together[i].m_timeTaken, Drive(*race, *cards[i]).m_timeTaken);
    }
}

}  // namespace
}  // namespace gridlane
