// The sheets of the milestones, daily gifts, item leaderboards and achievements. They are written by
// make_progression.py and make_achievements.py in data/sheets.
#pragma once

#include <vector>

#include "contracts/match/prize_type.h"
#include "contracts/progression/objective_type.h"
#include "engine/core/describe.h"
#include "features/progression/achievements/tracks/achievements_track_type.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/design_table.h"
#include "foundation/sheets/google_worksheet.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

/// The columns of a prize, for all rows that have one.
struct PrizeRow {
    PrizeType prizeType = PrizeType::NULL_;
    std::string prizeValue{};  // an amount, or the GUID of what is won

    void SetPrizeType(std::string_view cell);
};

/// The tiers of a season are consecutive rows, sorted by points. The seasons take turns.
struct MilestoneTierRow : PrizeRow {
    std::string season{};
    int points = 0;
    int goldToSkip = 0;

    COLUMNS(MilestoneTierRow, ("Season", season), ("Points", points), ("Gold To Skip", goldToSkip),
            ("Prize Type", SetPrizeType), ("Prize Value", prizeValue))
};

/// Each day brings one goal of each group. It is drawn from the goals that the player is able to reach.
struct MilestoneGoalRow {
    std::string group{};
    ObjectiveType type = ObjectiveType::None;
    int target = 0;
    int points = 0;
    int needsLevel = 0;
    int needsCards = 0;
    int needsCash = 0;

    void SetType(std::string_view cell);
    COLUMNS(MilestoneGoalRow, ("Group", group), ("Type", SetType), ("Target", target), ("Points", points),
            ("Needs Level", needsLevel), ("Needs Cards", needsCards), ("Needs Cash", needsCash))
};

/// If a day has several rows, it is a mystery: one of them is drawn.
struct DailyGiftRow : PrizeRow {
    int day = 0;  // counted from 1; the rows are sorted by it
    bool isBig = false;
    int chance = 0;  // the chance to be drawn, in percent

    COLUMNS(DailyGiftRow, ("Day", day), ("Big", isBig), ("Chance", chance), ("Prize Type", SetPrizeType),
            ("Prize Value", prizeValue))
};

/// The boards of a type take turns; each lasts a week.
struct ItemLeaderboardRow {
    std::string type{};
    std::string analyticsName{};
    std::string english{};
    std::string german{};
    GUID item{};
    int bestRival = 0;  // how many items the best rival holds at the end of the week

    COLUMNS(ItemLeaderboardRow, ("Type", type), ("Analytics Name", analyticsName), ("Name EN", english),
            ("Name DE", german), ("Item GUID", item), ("Best Rival", bestRival))
};

struct AchievementTrackRow {
    std::string key{};
    AchievementsTrackType type = AchievementsTrackType::Invalid;
    int days = 0;  // how long the track lasts; a track with dates is followed by a new run of its kind
    std::string english{}, german{};

    void SetType(std::string_view cell);
    COLUMNS(AchievementTrackRow, ("Key", key), ("Type", SetType), ("Days", days), ("Name EN", english),
            ("Name DE", german))
};

/// The goals of a track are sorted by day, and within a day by tab. Each counts from its day on.
struct AchievementGoalRow : PrizeRow {
    std::string id{};  // the player's progress is stored under this id
    std::string track{};
    int day = 1;  // the day on which the goal appears
    std::string tabEnglish{}, tabGerman{};
    ObjectiveType type = ObjectiveType::None;
    std::string parameter{};  // see ProgressBy; a ladder is named by its key
    int target = 0;
    int points = 0;
    std::string english{}, german{};

    void SetType(std::string_view cell);
    COLUMNS(AchievementGoalRow, ("ID", id), ("Track", track), ("Day", day), ("Tab EN", tabEnglish),
            ("Tab DE", tabGerman), ("Type", SetType), ("Parameter", parameter), ("Target", target), ("Points", points),
            ("Text EN", english), ("Text DE", german), ("Prize Type", SetPrizeType), ("Prize Value", prizeValue))
};

/// The rows of one level are consecutive. The screen shows the levels of a track at equal distances, so their points
/// must be evenly spaced too.
struct AchievementLevelRow : PrizeRow {
    std::string track{};
    int points = 0;

    COLUMNS(AchievementLevelRow, ("Track", track), ("Points", points), ("Prize Type", SetPrizeType),
            ("Prize Value", prizeValue))
};

template <class Row>
class ProgressionSheet : public Object, public IGoogleWorksheet {
public:
    void SetEntries(const Sheet& sheet) override { rows = ReadRows<Row>(sheet); }
    std::vector<Row> rows;
};

template <class Row>
const std::vector<Row>& RowsOf() {
    return DesignTable<ProgressionSheet<Row>>()->rows;
}

}  // namespace gridlane
