// What the club war pays, and for what. The game reads the badges from this table, the server the amounts.
#pragma once

#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A reward is the sum of one level from each of four lists. A level's limit is the number of matches for
/// participation, the percentage of other drivers beaten for performance, and all faction points so far for rank. The
/// outcome of a battle is 0 if lost and 1 if won; the outcome of a season is the faction's place, counted from 0.
NAMED_ENUM(ClubRewardList, int, EventOutcome, EventParticipation, EventPerformance, EventRank, SeasonOutcome,
           SeasonParticipation, SeasonPerformance, SeasonRank)

/// A row of the sheet "ClubRewards".
struct ClubRewardLevel {
    void SetList(std::string_view listName);

    ClubRewardList list{};
    int level = 0;
    int limit = 0;  // the value from which the level is reached
    int cash = 0;
    int gold = 0;
    int factionPoints = 0;
    // Levels of the outcome lists have no badge, and leave these empty.
    std::string name{};
    std::string description{};
    std::string colour{};
    std::string badge{};

    COLUMNS(ClubRewardLevel, ("List", SetList), ("Level", level), ("Limit", limit), ("Cash", cash), ("Gold", gold),
            ("Faction Points", factionPoints), ("Name", name), ("Description", description), ("Colour", colour),
            ("Badge", badge))
};

class ClubRewardTable : public Object, public IGoogleWorksheet {
    DESCRIBE(ClubRewardTable, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// The levels of that list, the lowest limit first.
    std::vector<const ClubRewardLevel*> LevelsOf(ClubRewardList list) const;
    /// The highest level whose limit the value reaches. If it reaches none, the lowest.
    const ClubRewardLevel& Reached(ClubRewardList list, int value) const;

private:
    std::vector<ClubRewardLevel> m_levels;
};

}  // namespace gridlane
