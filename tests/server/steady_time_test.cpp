#include "server/steady_time.h"

#include "server/players_file.h"

namespace gridlane {
namespace {

TEST(SteadyTime, GoesOnWhenAClockThatWasWrongIsPutRight) {
    PlayersFile file("");
    SharedState shared(file.Database());
    const DateTime today = DateTime::Of(2027, 3, 10, 12);
    DateTime clock = today;
    std::function<DateTime()> time = SteadyTime([&] { return clock; }, shared);
    struct Step {
        const char* what;
        double days;  // what the clock shows, from today on
        double expected;
    };
    for (auto [what, days, expected] : std::initializer_list<Step>{{"right", 0, 0},
                                                                   {"a few hours back", -0.5, -0.5},
                                                                   {"a year ahead", 365, 365},
                                                                   {"right again", 0, 364},
                                                                   {"three days later", 3, 367},
                                                                   {"long ago", -9000, 366},
                                                                   {"right again", 4, 368},
                                                                   {"two years later", 730, 730}}) {
        clock = today + TimeSpan::FromDays(days);
        EXPECT_EQ((time() - today).TotalDays(), expected) << what;
        time = SteadyTime([&] { return clock; }, shared);  // the server starts again
        EXPECT_EQ((time() - today).TotalDays(), expected) << what;
    }
}

}  // namespace
}  // namespace gridlane
