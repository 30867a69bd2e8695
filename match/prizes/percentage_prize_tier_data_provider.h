// For a prize table whose tiers are percentages of the leaderboard: works out which places each tier has.
#pragma once

#include "match/prizes/tiered_event_prize_data.h"

namespace gridlane {

class PercentagePrizeTierDataProvider {
public:
    PercentagePrizeTierDataProvider(const TieredEventPrizeData& table, int leaderboardSize);

    /// Whether the game uses the table's percentages, and not its sizes.
    static bool AppliesTo(const TieredEventPrizeData& table);

    /// One range for each listed tier. No tier is smaller than the one before it, so the last ones may reach beyond the
    /// end of the leaderboard.
    const std::vector<PositionRange>& PlayerPositionRanges() const { return m_playerPositionRanges; }
    /// The index of the tier that contains the player's place; -1 when there is none.
    int CalculatePercentageTierPlayerHighlightIndex(int playerPosition) const;
    /// The player's own tier and all lower ones are unlocked. None is if the player is in no tier.
    std::vector<bool> CalculatePercentageTierUnlockedStatus(int playerPosition) const;

private:
    std::vector<PositionRange> m_playerPositionRanges;
};

}  // namespace gridlane
