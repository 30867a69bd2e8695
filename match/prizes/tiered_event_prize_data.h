// What an event pays at its end, by the place on its leaderboard.
#pragma once

#include "match/prizes/prize_utils.h"

namespace gridlane {

struct TierDto;
struct TieredPrizeDto;

/// Places on a leaderboard, counted from 1; both ends belong to it.
struct PositionRange {
    int first = 0;
    int last = 0;

    bool Holds(int position) const { return first <= position && position <= last; }
    friend bool operator==(const PositionRange&, const PositionRange&) = default;
};

struct EventPrizeTierData {
    explicit EventPrizeTierData(const TierDto& tier);

    int m_tierSize = 0;            // places
    int m_minTicketsToUnlock = 0;  // who has played fewer gets a lower tier's prizes
    EventPrizes m_prizeData;
    float m_percentagePeopleInTier = 0;
};

/// Tiers are numbered from 1, the best first. The default prizes, for everybody below them, are one more tier.
class TieredEventPrizeData : public Object {
public:
    /// The number of a tier when none applies.
    static constexpr int kNumPrizeTiers = 10;

    /// Raises FormatError for a prize that can't be read.
    void OnNetworkRefresh(const TieredPrizeDto& table);

    /// Beyond the listed tiers the default prizes; below 1 those of the first tier.
    const EventPrizes& GetPrizes(int tierNum) const;
    int GetMinTicketsToUnlockTier(int tierNum) const;
    /// What lies below the listed tiers has no end: its last place is -1.
    PositionRange GetRankingRangeForTier(int tierNum) const;
    /// By the tiers' sizes.
    int GetTierNumber(int position) const;
    /// The same, but no better than the tickets played allow. None when that leaves no prizes.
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
    /// One past the listed tiers for a place below them.
    int TierByPlace(int position) const;
};

}  // namespace gridlane
