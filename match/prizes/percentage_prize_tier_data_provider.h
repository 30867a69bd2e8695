// The places of each tier, for a prize table whose tiers are shares of the leaderboard.
#pragma once

#include "match/prizes/tiered_event_prize_data.h"

namespace gridlane {

class PercentagePrizeTierDataProvider {
public:
    PercentagePrizeTierDataProvider(const TieredEventPrizeData& table, int leaderboardSize);

    /// Whether the game goes by the table's percentages, not by its sizes.
    static bool AppliesTo(const TieredEventPrizeData& table);

    /// One for each listed tier. No tier is smaller than the one before it, so they may reach beyond the leaderboard.
    const std::vector<PositionRange>& PlayerPositionRanges() const { return m_playerPositionRanges; }
    /// The index of the tier that holds the place; -1 when none does.
    int CalculatePercentageTierPlayerHighlightIndex(int playerPosition) const;
    /// The player's own tier and all below it are open; none when the player is in no tier.
    std::vector<bool> CalculatePercentageTierUnlockedStatus(int playerPosition) const;

private:
    std::vector<PositionRange> m_playerPositionRanges;
};

}  // namespace gridlane
