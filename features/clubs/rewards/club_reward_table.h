// What the club war pays, and for what. The game takes the badges from it, the server the amounts.
#pragma once

#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A reward is the sum of one level from each of four lists. The limits of participation are matches, those of
/// performance the percent of the other drivers that were left behind, those of rank the faction points of all time.
/// The outcome of a battle is 0 when lost and 1 when won; that of a season is the faction's place, from 0.
NAMED_ENUM(ClubRewardList, int, EventOutcome, EventParticipation, EventPerformance, EventRank, SeasonOutcome,
           SeasonParticipation, SeasonPerformance, SeasonRank)

/// A row of the sheet "ClubRewards".
struct ClubRewardLevel {
    void SetList(std::string_view listName);

    ClubRewardList list{};
    int level = 0;
    int limit = 0;  // from which it is reached
    int cash = 0;
    int gold = 0;
    int factionPoints = 0;
    // Outcomes have no badge.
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
    /// By rising limit.
    std::vector<const ClubRewardLevel*> LevelsOf(ClubRewardList list) const;
    /// The highest level whose limit the value reaches; the lowest when it reaches none.
    const ClubRewardLevel& Reached(ClubRewardList list, int value) const;

private:
    std::vector<ClubRewardLevel> m_levels;
};

}  // namespace gridlane
