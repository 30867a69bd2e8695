/*
 * Checks when a request counts as out of date, by stopping the clock, noting the request and
 * perhaps its answer, then moving the clock and asking.
 */
#include "contracts/game/freshness.h"

#include "engine/program/clock.h"

namespace gridlane {
namespace {

class Asker {
public:
    Freshness freshness{this, &Asker::Ask};
    void Ask() {}
};

TEST(Freshness, EndsAfterAWhileAndWhenTheClockHasBeenPutBack) {
    const DateTime afternoon = DateTime::Of(2027, 3, 10, 15);
    struct Case {
        bool isAnswered;
        double minutes;  // from the request until now, by the clock
        bool isOutOfDate;
    };
    // An answered request expires between 59 and 61 minutes, an unanswered one between half a
    // minute and two. A clock six seconds behind (-0.1) is tolerated, one two hours behind is not.
    for (auto [isAnswered, minutes, isOutOfDate] : std::initializer_list<Case>{{true, 59, false},
                                                                               {true, 61, true},
                                                                               {true, -0.1, false},
                                                                               {true, -120, true},
                                                                               {false, 0.5, false},
                                                                               {false, 2, true},
                                                                               {false, -120, true}}) {
        Asker asker;
        Clock::StopAt(afternoon);
        asker.freshness.Asked();
        if (isAnswered) {
            asker.freshness.Answered();
        }
        Clock::StopAt(afternoon + TimeSpan::FromMinutes(minutes));
        EXPECT_EQ(asker.freshness.IsOutOfDate(), isOutOfDate) << minutes << (isAnswered ? "" : ", failed");
    }
    // The clock is shared by the whole program and would otherwise stay stopped for the tests that
    // follow.
    Clock::RunFreely();
}

}  // namespace
}  // namespace gridlane
