/*
 * Checks how times are read and written as text: server dates, durations, race times and
 * countdowns. Tables of cases hold the limits where a unit appears, disappears or is cut off.
 */
#include "platform/time/time_utils.h"

namespace gridlane {
namespace {

TimeSpan Seconds(double seconds) {
    return TimeSpan::FromSeconds(seconds);
}

TEST(TimeUtils, ReadsServerDatesOnlyInTheirExactForm) {
    DateTime time = TimeUtils::ParseJavaScriptISODateTimeString("2024-03-05T07:08:09.123Z");
    EXPECT_EQ(time, DateTime::Of(2024, 3, 5, 7, 8, 9, 123));
    EXPECT_EQ(TimeUtils::BuildJavaScriptTimeString(time), "2024-03-05T07:08:09.123Z");
    // Exactly three digits of milliseconds are needed; none or four make the whole text invalid.
    for (std::string_view text : {"", "2024-03-05T07:08:09Z", "2024-03-05T07:08:09.1234Z"}) {
        EXPECT_EQ(TimeUtils::ParseJavaScriptISODateTimeString(text), TimeUtils::INVALID_DATETIME) << text;
    }
}

TEST(TimeUtils, WritesDurations) {
    struct Case {
        double seconds;
        const char *full, *clock;
    };
    // 90061 is 86400 + 3600 + 60 + 1, one of each unit. Units above the largest one in use are
    // left out, and those below it are written even when they are 0. The clock form writes 0.5 as
    // 00 but 0 as a single 0.
    for (const Case& c :
         {Case{90061, "1d 1h 1m 1s", "01:01:01:01"}, Case{3600, "1h 0m 0s", "01:00:00"},
          Case{3725, "1h 2m 5s", "01:02:05"}, Case{307, "5m 7s", "05:07"}, Case{59, "59s", "59"}, Case{0.5, "0s", "00"},
          Case{0, "0s", "0"}, Case{-5, "0s", "0"}, Case{8640000, "100d 0h 0m 0s", "100:00:00:00"}}) {
        EXPECT_EQ(TimeUtils::BuildTimeString(Seconds(c.seconds), "d", "h", "m", "s"), c.full);
        EXPECT_EQ(TimeUtils::BuildShortTimeString(Seconds(c.seconds)), c.clock);
    }
    std::string text = "left: ";
    // This form appends to the text, and adds nothing for a negative time, where the returning
    // form gives 0s.
    TimeUtils::BuildTimeString(text, Seconds(-1), "d", "h", "m", "s");
    EXPECT_EQ(text, "left: ");
    TimeUtils::BuildDynamicLocalisedTimeText(text, Seconds(90061));
    // Only the two largest units are written, here the day and the hour. The pattern leaves their
    // names open, as they are localised.
    EXPECT_THAT(text, testing::MatchesRegex("left: 1[^0-9]+ 1[^0-9]+"));
}

TEST(TimeUtils, WritesRaceTimes) {
    struct Case {
        double seconds;
        bool minutes;
        const char* text;
    };
    // Hundredths are cut off, not rounded: 12.3456 gives 12:34. Yet 9.9995 gives 10:00, which fits
    // rounding to thousandths first. Without minutes 75.5 shows just its 15:50, and negative or
    // undefined times show zero.
    for (const Case& c : {Case{12.3456, false, "12:34"}, Case{75.5, true, "01:15:50"}, Case{75.5, false, "15:50"},
                          Case{0, true, "00:00:00"}, Case{-1, false, "00:00"}, Case{NAN, false, "00:00"},
                          Case{9.9995, false, "10:00"}}) {
        EXPECT_EQ(TimeUtils::BuildRaceTimeStringFromSeconds(c.seconds, c.minutes), c.text) << c.seconds;
    }
}

TEST(TimeUtils, RefreshesACountdownOnlyWhenItsTextChanges) {
    struct Case {
        double updated, previous;
        bool changes;
    };
    constexpr double kTwoHours = 7200;
    // Above an hour the seconds don't show, so 2:05:30 to 2:05:29 changes nothing, but 2:05:00 to
    // 2:04:59 does. 58.9 to 58.2 stays within one second. The last case loses its day, so other
    // units are shown.
    for (const Case& c : {Case{kTwoHours + 329, kTwoHours + 330, false}, Case{kTwoHours + 299, kTwoHours + 300, true},
                          Case{59, 60, true}, Case{58, 59, true}, Case{58.2, 58.9, false}, Case{59, 119, true},
                          Case{0.4, 0.5, true}, Case{0, 1, false}, Case{3900, 86400 + 3900, true}}) {
        std::string text;
        EXPECT_EQ(TimeUtils::RefreshDynamicLocalisedTimeText(text, Seconds(c.updated), Seconds(c.previous)), c.changes)
            << c.updated;
        // The text starts empty, so this also proves that it is left alone when nothing changes.
        EXPECT_EQ(text.empty(), !c.changes);
    }
}

TEST(TimeUtils, CountsSecondsSince1970) {
    DateTime time = DateTime::Of(1970, 1, 2, 0, 0, 0, 5, DateTimeKind::Utc);
    EXPECT_EQ(TimeUtils::ToUnixTime(time), 86400);
    // The local time is brought back to UTC before counting, so the result is the same in any time
    // zone: 86400 s and 5 ms.
    EXPECT_EQ(TimeUtils::ToUnixTimeMilliSeconds(time.ToLocalTime()), 86400005);
}

}  // namespace
}  // namespace gridlane
