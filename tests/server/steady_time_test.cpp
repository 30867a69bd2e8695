/*
 * Checks the time that SteadyTime makes of an unreliable clock, both while it runs and after a
 * restart, for which a second one is built on the same stored state.
 */
#include "server/steady_time.h"

#include "engine/program/clock.h"
#include "server/players_file.h"

namespace gridlane {
namespace {

TEST(SteadyTime, GoesOnWhenAClockThatWasWrongIsPutRight) {
    PlayersFile file("");
    SharedState shared(file.Database());
    const DateTime today = DateTime::Of(2027, 3, 10, 12);
    Clock::StopAt(today);
    DateTime clock = today;
    // The clock is captured by reference, so the steps below can set it.
    std::function<DateTime()> time = SteadyTime([&] { return clock; }, shared);
    struct Step {
        const char* what;
        double days;  // what the clock shows, from today on
        double whileRunning;
        double afterRestart;
    };
    for (auto [what, days, whileRunning, afterRestart] :
         std::initializer_list<Step>{{"right", 0, 0, 0},
                                     {"a few hours back", -0.5, 0, -0.5},
                                     {"a year ahead", 365, 365, 365},
                                     {"right again", 0, 365, 364},
                                     {"three days later", 3, 367, 367},
                                     {"long ago", -9000, 367, 366},
                                     {"right again", 4, 368, 368},
                                     {"two years later", 730, 730, 730}}) {
        clock = today + TimeSpan::FromDays(days);
        // A running time doesn't go back. A restart gives up at most a day: half a day back is
        // followed to -0.5, but from 365 with the clock at 0 it becomes 364.
        EXPECT_EQ((time() - today).TotalDays(), whileRunning) << what;
        time = SteadyTime([&] { return clock; }, shared);
        EXPECT_EQ((time() - today).TotalDays(), afterRestart) << what;
    }
    DateTime before = time();
    clock = clock - TimeSpan::FromHours(3);
    Clock::Advance(60);
    EXPECT_EQ((time() - before).TotalSeconds(), 60) << "it doesn't stand still until the clock has caught up";
    // The stopped clock is shared, so it is released for other tests.
    Clock::RunFreely();
}

}  // namespace
}  // namespace gridlane
