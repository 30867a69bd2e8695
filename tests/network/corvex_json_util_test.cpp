/*
 * Pins down how the readers of CorvexJsonUtil treat members of a JSON object that are present,
 * null, absent or of another type. The cases also cover which nulls are logged, how equal items
 * are counted and how enumerations are read from names or numbers.
 */
#include "network/corvex_json_util.h"

namespace gridlane {
namespace {

NAMED_ENUM(Mode, int, Fast = 2, Slow = 1, Off = -1)

TEST(CorvexJsonUtil, ReadsWhatIsThereAndElseTheDefault) {
    Json map = Json::parse(R"({"whole": 7, "part": -7.9, "large": 3000000000, "text": "a", "none": null,
                               "when": "2024-03-07T12:00:00.000Z"})");
    EXPECT_EQ(CorvexJsonUtil::GetInt(map, "whole"), 7);
    EXPECT_EQ(CorvexJsonUtil::GetInt(map, "part"), -7);
    EXPECT_EQ(CorvexJsonUtil::GetInt(map, "large"), std::numeric_limits<int>::max());
    EXPECT_EQ(CorvexJsonUtil::GetInt(map, "absent", 3), 3);
    EXPECT_EQ(CorvexJsonUtil::GetString(map, "none", "b"), "b");
    EXPECT_EQ(CorvexJsonUtil::GetDateTime(map, "when"), DateTime::Of(2024, 3, 7, 12));
    EXPECT_EQ(CorvexJsonUtil::GetDateTime(map, "none"), TimeUtils::INVALID_DATETIME);
    EXPECT_EQ(CorvexJsonUtil::GetGeneric<std::string>(map, "text", ""), "a");
    // A null gives GUID::Invalid here, even though another default is passed in.
    EXPECT_EQ(CorvexJsonUtil::GetGUID(map, "none", GUID::Generate()), GUID::Invalid);
    // A text in place of a list gives an empty list, while GetInt throws on a text.
    EXPECT_TRUE(CorvexJsonUtil::GetListGeneric<int>(map, "text").empty());
    EXPECT_THROW(CorvexJsonUtil::GetInt(map, "text"), Json::exception);
    EXPECT_THROW(CorvexJsonUtil::GetString(map, "whole"), Json::exception);
}

TEST(CorvexJsonUtil, ReportsANullWhenAskedTo) {
    std::vector<std::string> reports;
    int listener = Log::Listen([&](const LogEntry& entry) { reports.push_back(entry.message); });
    Json map{{"none", nullptr}};
    // This call alone is reported: the next one finds no member at all, and the last one doesn't
    // ask for a report.
    CorvexJsonUtil::GetInt(map, "none", 0, true);
    CorvexJsonUtil::GetInt(map, "absent", 0, true);
    CorvexJsonUtil::GetInt(map, "none");
    Log::StopListening(listener);
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_THAT(reports[0], testing::StartsWith("Int value shouldn't be null for none at:\n"));
}

TEST(CorvexJsonUtil, CountsItemsAndReadsEnumerations) {
    GUID a = GUID::Generate();
    GUID b = GUID::Generate();
    Json map{{"items", {a.ToString(), b.ToString(), a.ToString()}},
             {"modes", {{"x", "Slow"}, {"y", 2}, {"z", ""}, {"w", "-1"}}},
             {"wrong", {{"x", "slow"}}}};
    // a occurs twice, so three entries make two items, and a comes first with a count of 2.
    auto items = CorvexJsonUtil::GetItemHandles(map, "items").value();
    ASSERT_EQ(items.size(), 2u);
    EXPECT_EQ(items[0].item, a);
    EXPECT_EQ(items[0].count, 2);
    EXPECT_EQ(CorvexJsonUtil::GetItemHandles(map, "absent"), std::nullopt);

    using Modes = std::vector<std::pair<std::string, Mode>>;
    // A value may be a name, a number or a number as text, so "-1" gives Off. The empty text gives
    // Slow. Names must match in case: "slow" throws below.
    EXPECT_EQ(CorvexJsonUtil::GetEnumDictionaryGeneric<Mode>(map, "modes"),
              (Modes{{"x", Mode::Slow}, {"y", Mode::Fast}, {"z", Mode::Slow}, {"w", Mode::Off}}));
    EXPECT_THROW(CorvexJsonUtil::GetEnumDictionaryGeneric<Mode>(map, "wrong"), FormatError);
}

}  // namespace
}  // namespace gridlane
