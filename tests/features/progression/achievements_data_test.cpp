// What the game makes of records that our own server never sends.
#include <gmock/gmock.h>

#include "features/progression/achievements/onboard_analytics.h"
#include "features/progression/achievements/tracks/achievements_player_datum.h"
#include "network/formatters/record_formatter.h"
#include "platform/data_folder.h"

namespace gridlane {
namespace {

// Noon, so that it lies inside a daily period and not on its edge.
const DateTime kThirdDay = DateTime::Of(2026, 3, 3, 12);

// Builds a track that runs from 1 March to 1 April, seen at noon on 3 March. The given members are
// spliced in after a comma, so there must be at least one, without braces around them.
AchievementsTrackData TrackWith(const std::string& members) {
    return {*ReadRecord<AchievementsTrackDto>(R"({"id": "t", "type": 2, "startDate": "2026-03-01T00:00:00.000Z",
                                                  "endDate": "2026-04-01T00:00:00.000Z", )" +
                                              members + "}"),
            kThirdDay};
}

TEST(AchievementsTrackData, RepeatsOnlyWithAPeriod) {
    // A period of 86400 seconds is one day, counted from the start on 1 March. Noon on the 3rd
    // falls into the third period, which ends at midnight on the 4th.
    EXPECT_EQ(TrackWith(R"("refreshTime": 86400)").EndDate(), DateTime::Of(2026, 3, 4));
    // A period of zero and a missing one mean the same: there is no repeating end, and the track's
    // own end counts.
    for (const char* members : {R"("refreshTime": 0)", R"("name": "without")"}) {
        AchievementsTrackData track = TrackWith(members);
        EXPECT_FALSE(track.CalculateRepeatingEndDateTime(kThirdDay));
        EXPECT_EQ(track.EndDate(), DateTime::Of(2026, 4, 1));
    }
}

TEST(AchievementsTrackData, AChainShowsItsLowestOpenGoalOrItsLast) {
    // The goals stand out of order and with a null among them, so the chain has to be sorted by
    // target: a (5), b (10), c (20).
    AchievementsTrackData track = TrackWith(R"("goalGroups": [{"subgroups": [{"goals": [
        {"id": "c", "targetAmount": 20, "goalString": "Win {1}"}, {"id": "a", "targetAmount": 5, "goalString": "Win {0}"},
        null, {"id": "b", "targetAmount": 10, "goalString": "Win {0}"}]}]}])");
    // Brings the closing brace of its goal along, so the pieces below that use it add none.
    const std::string claimed = R"("isComplete": true, "isCollected": true})";
    // A goal that is complete but not collected is still open, hence "Win 5". Once a is collected,
    // b follows. In the third case a has no progress entry and is passed over, though its target
    // is lowest. In the last, a and b are collected and c is shown although it has no progress;
    // its {1} stays as it is, since only {0} is filled in.
    for (auto [progress, shown] : std::initializer_list<std::pair<std::string, const char*>>{
             {R"({"id": "a", "isComplete": true}, {"id": "b"})", "Win 5"},
             {R"({"id": "a", )" + claimed + R"(, {"id": "b"})", "Win 10"},
             {R"({"id": "b"})", "Win 10"},
             {R"({"id": "a", )" + claimed + R"(, {"id": "b", )" + claimed, "Win {1}"}}) {
        AchievementsPlayerDatum datum(*ReadRecord<AchievementsPlayerDatumDto>(
            R"({"achievementTrackId": "t", "goalProgress": [)" + progress + "]}"));
        AchievementsGoals goals = track.GetOverallClaimablePrizeGoals(kThirdDay, &datum);
        ASSERT_EQ(goals.size(), 1u);
        EXPECT_EQ(goals[0]->GetDescription(nullptr), shown);
    }
}

TEST(AchievementsPlayerDatum, StartsANewPeriodUnlessTheServerHasToldOfItAlready) {
    AchievementsTrackData track = TrackWith(R"("refreshTime": 86400)");
    // The period that holds noon on 3 March began at that day's midnight. An unlock date of the
    // 2nd belongs to an earlier period, so the 10 points fall to 0; one of the 3rd is already the
    // new period, so they stay.
    for (auto [since, points] : {std::pair("2026-03-02", 0), std::pair("2026-03-03", 10)}) {
        AchievementsPlayerDatum datum(*ReadRecord<AchievementsPlayerDatumDto>(
            std::string(R"({"achievementTrackId": "t", "currentPoints": 10, "unlockDate": ")") + since +
            R"(T00:00:00.000Z"})"));
        datum.Reset(track);
        EXPECT_EQ(datum.CurrentPoints(), points) << since;
    }
}

TEST(ReportedCompletions, AreKeptOnlyUnderASafeName) {
    // A fresh folder for each run, so completions saved by an earlier one can't make Add answer
    // false.
    std::filesystem::path folder = std::filesystem::temp_directory_path() / GUID::Generate().ToString();
    std::filesystem::create_directories(folder);
    DataFolder::Set(folder);
    for (auto [userId, isKept] : {std::pair("a-1_B", true), std::pair("/../a", false), std::pair("", false)}) {
        ReportedCompletions reported(userId);
        // Add tells whether the goal is new, and does so whatever the id. Only the saving depends
        // on it: a second object for the same id knows the goal just when the first could be
        // stored.
        EXPECT_TRUE(reported.Add("goal"));
        reported.Save();
        EXPECT_EQ(ReportedCompletions(userId).Add("goal"), !isKept) << userId;
    }
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace gridlane
