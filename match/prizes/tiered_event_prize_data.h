// What an event pays at its end for each place on its leaderboard.
#pragma once

#include "match/prizes/prize_utils.h"

namespace gridlane {

struct TierDto;
struct TieredPrizeDto;

/// Places on a leaderboard, counted from 1, including the first and the last of the range.
struct PositionRange {
    int first = 0;
    int last = 0;

    bool Holds(int position) const { return first <= position && position <= last; }
    friend bool operator==(const PositionRange&, const PositionRange&) = default;
};

struct EventPrizeTierData {
    explicit EventPrizeTierData(const TierDto& tier);

    int m_tierSize = 0;            // the number of places
    int m_minTicketsToUnlock = 0;  // players who used fewer tickets get the prizes of a lower tier
    EventPrizes m_prizeData;
    float m_percentagePeopleInTier = 0;
};

/// Tiers count from 1, the best. Players below all listed tiers get the default prizes, which count as one more tier.
class TieredEventPrizeData : public Object {
public:
    /// The tier number that means "no tier".
    static constexpr int kNumPrizeTiers = 10;

    /// Raises FormatError if a prize can't be read.
    void OnNetworkRefresh(const TieredPrizeDto& table);

    /// Numbers beyond the listed tiers give the default prizes, those below 1 the prizes of the first tier.
    const EventPrizes& GetPrizes(int tierNum) const;
    int GetMinTicketsToUnlockTier(int tierNum) const;
    /// The range below the listed tiers has no end, so its last place is -1.
    PositionRange GetRankingRangeForTier(int tierNum) const;
    /// The tier that a place belongs to by the sizes of the tiers.
    int GetTierNumber(int position) const;
    /// The same, but if too few tickets were played for that tier, a lower one. Empty when no prizes are left for the
    /// player.
    std::optional<int> GetTierEarned(int position, int ticketsPlayed) const;
    int NumListedTiers() const { return static_cast<int>(m_prizeTiers.size()); }
    int TotalPrizeTierCount() const { return NumListedTiers() + (m_defaultPrizes.empty() ? 0 : 1); }
    bool IsMinTicketTieredPrize() const { return GetMinTicketsToUnlockTier(1) > 0; }

    GUID m_id;
    std::string m_name;
    std::vector<EventPrizeTierData> m_prizeTiers;
    EventPrizes m_defaultPrizes;
    bool m_isUsingTierPlacementAsPercentage = false;
    float m_tierPercentageStepSize = 0;

private:
    /// Null for the default prizes.
    const EventPrizeTierData* Tier(int tierNum) const;
    /// For a place below the listed tiers this is one more than their number.
    int TierByPlace(int position) const;
};

}  // namespace gridlane
