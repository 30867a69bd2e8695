/*
 * Checks DateTime against text in two ways: with an explicit pattern, which must match exactly and
 * works in both directions, and without one, where several common spellings are accepted.
 */
#include "engine/core/date_time.h"

namespace engine {
namespace {

TEST(DateTime, ReadsAndWritesByPattern) {
    // Letters in single quotes stand for themselves, so T and Z are plain text here and not
    // fields.
    constexpr std::string_view kServer = "yyyy-MM-dd'T'HH:mm:ss.fff'Z'";
    struct Case {
        std::string_view pattern, text;
        DateTime time;
    };
    // Parts that a pattern lacks come from the earliest date, so "09.0000012" is 9 seconds and 12
    // ticks. With tt, 12 AM is hour 0 and 12 PM is hour 12.
    for (const Case& c : {Case{kServer, "2024-03-05T07:08:09.123Z", DateTime::Of(2024, 3, 5, 7, 8, 9, 123)},
                          Case{kServer, "0001-01-01T00:00:00.000Z", DateTime::Min()},
                          Case{"dd/MM/yyyy HH:mm:ss", "31/12/2024 23:59:59", DateTime::Of(2024, 12, 31, 23, 59, 59)},
                          Case{"ss.fffffff", "09.0000012", {9 * TimeSpan::kTicksPerSecond + 12}},
                          Case{"M/d/yyyy h:mm:ss tt", "1/1/0001 12:00:00 AM", DateTime::Min()},
                          Case{"M/d/yyyy h:mm:ss tt", "2/29/2024 12:30:00 PM", DateTime::Of(2024, 2, 29, 12, 30)}}) {
        EXPECT_EQ(DateTime::Parse(c.text, c.pattern), c.time) << c.text;
        EXPECT_EQ(c.time.ToText(c.pattern), c.text);
    }
    EXPECT_EQ(DateTime::Of(2024, 3, 5, 7, 8, 9).ToText("yy-MM-dd_HH-mm-ss"), "24-03-05_07-08-09");
    // Refused are a wrong number of digits, a day or hour that does not exist, a sign and blanks
    // at either end.
    for (std::string_view text : {"", "2024-03-05T07:08:09Z", "2024-03-05T07:08:09.1234Z", "2024-03-05T07:08:09.12Z",
                                  "2024-02-30T07:08:09.123Z", "2024-03-05T24:00:00.000Z", " 2024-03-05T07:08:09.123Z",
                                  "2024-03-05T07:08:09.123Z ", "2024-03-05T07:08:-9.123Z", "2024-3-05T07:08:09.123Z"}) {
        EXPECT_EQ(DateTime::Parse(text, kServer), std::nullopt) << text;
    }
}

TEST(DateTime, ReadsTheFormsThatPeopleWrite) {
    // With slashes and the year last, the month comes first: 2/1/2024 is the first of February.
    for (std::string_view text : {"2/1/2024", "02/01/2024 00:00", "2024-02-01", "2/1/2024 12:00:00 AM",
                                  "2024-02-01 00:00:00", "2024/02/01 0:00", "2024-02-01T00:00:00Z"}) {
        EXPECT_EQ(DateTime::Parse(text), DateTime::Of(2024, 2, 1)) << text;
    }
    EXPECT_EQ(DateTime::Parse("soon"), std::nullopt);
    EXPECT_EQ(DateTime::Parse("13/13/2024"), std::nullopt);
}

}  // namespace
}  // namespace engine
