/*
 * Converts tiers given as percentages into ranges of places, once in the constructor. The other
 * methods look a place up in those ranges, so a new leaderboard size needs a new object.
 */
#include "match/prizes/percentage_prize_tier_data_provider.h"

#include "engine/core/format.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

PercentagePrizeTierDataProvider::PercentagePrizeTierDataProvider(const TieredEventPrizeData& table,
                                                                 int leaderboardSize) {
    float share = 0;
    int placed = 0;
    int size = 0;
    for (const EventPrizeTierData& tier : table.m_prizeTiers) {
        share += tier.m_percentagePeopleInTier / 100;
        // Rounding the running total keeps errors from adding up. With 10 players and tiers of 20,
        // 10 and 30 percent, the totals round to 2, 3 and 6. The second tier would get 1 place but
        // keeps the size 2, so the ranges are 1-2, 3-4 and 5-6.
        size = std::max(size, RoundToInt(share * static_cast<float>(leaderboardSize)) - placed);
        // Sizes never shrink, so an empty tier has nobody before it and gets the range 0-0.
        m_playerPositionRanges.push_back({size == 0 ? placed : placed + 1, placed + size});
        placed += size;
    }
}

bool PercentagePrizeTierDataProvider::AppliesTo(const TieredEventPrizeData& table) {
    return table.m_isUsingTierPlacementAsPercentage && FeatureSetManager::PercentagePrizeTiers();
}

int PercentagePrizeTierDataProvider::CalculatePercentageTierPlayerHighlightIndex(int playerPosition) const {
    auto range = std::ranges::find_if(m_playerPositionRanges,
                                      [&](PositionRange places) { return places.Holds(playerPosition); });
    // Place 0 would match the range of an empty tier, hence the test for a positive place.
    return playerPosition > 0 && range != m_playerPositionRanges.end()
               ? static_cast<int>(range - m_playerPositionRanges.begin())
               : -1;
}

std::vector<bool> PercentagePrizeTierDataProvider::CalculatePercentageTierUnlockedStatus(int playerPosition) const {
    std::vector<bool> isUnlocked(m_playerPositionRanges.size(), false);
    if (int own = CalculatePercentageTierPlayerHighlightIndex(playerPosition); own >= 0) {
        std::fill(isUnlocked.begin() + own, isUnlocked.end(), true);
    }
    return isUnlocked;
}

}  // namespace gridlane
