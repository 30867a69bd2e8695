/*
 * Checks the two text forms of a date: day first in CorvexDateTime, and the server's ISO form in
 * JSON. They treat unreadable text differently, the first by throwing, the second by a marker
 * value.
 */
#include "platform/time/corvex_date_time.h"

#include "foundation/data_import_exception.h"
#include "platform/time/date_time_json.h"

namespace gridlane {
namespace {

TEST(CorvexDateTime, IsKeptAsDayFirstText) {
    CorvexDateTime date;
    EXPECT_EQ(date.ToString(), "No date");
    date.SetDateTime("31/12/2024 23:59:59");
    EXPECT_EQ(date.DateTimeS, DateTime::Of(2024, 12, 31, 23, 59, 59));

    CorvexDateTime made = DateTime::Of(2024, 12, 31, 23, 59, 59);
    // The dates agree but the texts don't yet: OnBeforeSerialize writes the text from the date.
    EXPECT_NE(made, date);
    made.OnBeforeSerialize();
    EXPECT_EQ(made, date);

    EXPECT_THROW(date.SetDateTime("2024-12-31"), DataImportException);
    // The failed call doesn't leave the earlier date in place.
    EXPECT_EQ(date.DateTimeS, DateTime::Min());
}

TEST(DateTimeISOJsonConverter, UsesTheServersText) {
    Json json = ParseJson(R"({"at": "2024-03-05T07:08:09.123Z", "never": "soon", "number": 5})");
    EXPECT_EQ(json["at"].get<DateTime>(), DateTime::Of(2024, 3, 5, 7, 8, 9, 123));
    EXPECT_EQ(json["never"].get<DateTime>(), TimeUtils::INVALID_DATETIME);
    // Text that is no date gives the marker, but a value that isn't text throws.
    EXPECT_THROW(json["number"].get<DateTime>(), std::exception);
    EXPECT_EQ(Json(DateTime::Of(2024, 3, 5)), "2024-03-05T00:00:00.000Z");
}

}  // namespace
}  // namespace gridlane
