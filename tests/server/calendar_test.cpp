/*
 * Checks that a Calendar cuts time into runs, that entries in a lane follow each other, and that a
 * run can be found again by its id.
 */
#include "server/calendar.h"

#include <gtest/gtest.h>

#include <set>

namespace gridlane {
namespace {

TimeSpan Days(double days) {
    return TimeSpan::FromDays(days);
}

Calendar TwoLanes() {
    return Calendar("Test", {{"A", "one", Days(3)}, {"C", "two", Days(7)}, {"B", "one", Days(1)}}, Days(0.5));
}

TEST(CalendarTest, WeeksRunFromMondayToMondayAlsoBeforeTheFirst) {
    Calendar weeks = Calendar::Every("Weeks", Days(7));
    // The end belongs to the next week: 6.9 days after Monday is still inside, and exactly 7 days
    // is not.
    for (DateTime monday : {DateTime::Of(2026, 12, 21), DateTime::Of(2020, 3, 2)}) {
        CalendarRun week = weeks.At(monday + Days(6.9));
        EXPECT_EQ(week.start, monday);
        EXPECT_EQ(weeks.At(monday).id, week.id);
        EXPECT_EQ(weeks.At(week.end).id, weeks.After(week).id);
        EXPECT_EQ(weeks.Find(week.id)->end, monday + Days(7));
    }
}

TEST(CalendarTest, EntriesTakeTurnsInTheirLane) {
    std::string turns;
    for (const CalendarRun& run : TwoLanes().Between(DateTime::Of(2024, 1, 2), DateTime::Of(2024, 1, 8, 12))) {
        // The entry is an index into the list given to TwoLanes, where C stands second.
        turns += "ACB"[run.entry] + run.start.ToText("d ");
    }
    // Lane one repeats every 3 + 1 days. A1 and C1 began before the range but reach into it, and
    // the lanes come one after the other.
    EXPECT_EQ(turns, "A1 B4 A5 B8 C1 C8 ");
}

TEST(CalendarTest, EveryRunHasAnIdOfItsOwnByWhichItIsFound) {
    std::set<GUID> ids;
    for (const CalendarRun& run : TwoLanes().Between(DateTime::Of(2023, 6, 1), DateTime::Of(2025, 1, 1))) {
        EXPECT_TRUE(ids.insert(run.id).second);
        EXPECT_EQ(TwoLanes().Find(run.id)->start, run.start);
        // An id belongs to its calendar, so another one doesn't know it.
        EXPECT_FALSE(Calendar::Every("Other", Days(1)).Find(run.id));
    }
}

TEST(CalendarTest, ARunThousandsOfYearsAwayIsNotFound) {
    Calendar centuries = Calendar::Every("Centuries", Days(36500));
    EXPECT_FALSE(centuries.Find(centuries.At(DateTime::Of(6000, 1, 1)).id));
}

}  // namespace
}  // namespace gridlane
