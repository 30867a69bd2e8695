/*
 * Reads an event's prize table and finds the tier for a place. Ranges aren't stored but added up
 * from the tier sizes, and TierByPlace searches them for both GetTierNumber and GetTierEarned. A
 * result one above the listed tiers stands for the default prizes, which count only if there are
 * any.
 */
#include "match/prizes/tiered_event_prize_data.h"

#include "network/records/event_records.h"
#include "network/records/prize_records.h"

namespace gridlane {

namespace {

EventPrizes ReadPrizes(const OptionalRecords<EventPrizeDto>& records) {
    EventPrizes prizes;
    for (const std::shared_ptr<EventPrizeDto>& record : *records) {
        prizes.push_back(std::make_shared<EventPrizeData>(*Ref<EventPrizeDto>(record)));
    }
    return prizes;
}

}  // namespace

EventPrizeTierData::EventPrizeTierData(const TierDto& tier)
    : m_tierSize(tier.numPeopleInTier.value_or(0)),
      m_minTicketsToUnlock(tier.minTicketsForTier.value_or(0)),
      m_prizeData(ReadPrizes(tier.prizes)),
      m_percentagePeopleInTier(tier.percPeopleInTier.value_or(0)) {}

void TieredEventPrizeData::OnNetworkRefresh(const TieredPrizeDto& table) {
    m_id = GUID(*table.id);
    m_name = *table.name;
    m_isUsingTierPlacementAsPercentage = table.tierPlacementAsPercentage.value_or(false);
    m_tierPercentageStepSize = table.tierPercentageStepSize.value_or(0);
    // Without this, each refresh would append its tiers to the old ones.
    m_prizeTiers.clear();
    for (const std::shared_ptr<TierDto>& tier : *table.tiers) {
        m_prizeTiers.emplace_back(*Ref<TierDto>(tier));
    }
    m_defaultPrizes = ReadPrizes(table.defaultPrizes);
}

const EventPrizeTierData* TieredEventPrizeData::Tier(int tierNum) const {
    // Numbers below 1 become index 0, which is still null if no tiers are listed.
    int index = std::max(tierNum, 1) - 1;
    return index < NumListedTiers() ? &m_prizeTiers[index] : nullptr;
}

const EventPrizes& TieredEventPrizeData::GetPrizes(int tierNum) const {
    return Tier(tierNum) ? Tier(tierNum)->m_prizeData : m_defaultPrizes;
}

int TieredEventPrizeData::GetMinTicketsToUnlockTier(int tierNum) const {
    return Tier(tierNum) ? Tier(tierNum)->m_minTicketsToUnlock : 0;
}

// With sizes 1, 4 and 10, tier 2 covers places 2 to 5, and tier 4 gives 16 and -1. Such an open
// range holds no place, nor does that of a tier of size 0.
PositionRange TieredEventPrizeData::GetRankingRangeForTier(int tierNum) const {
    int first = 1;
    for (int number = 1; const EventPrizeTierData& tier : m_prizeTiers) {
        if (number++ == tierNum) {
            return {first, first + tier.m_tierSize - 1};
        }
        first += tier.m_tierSize;
    }
    return {first, -1};
}

int TieredEventPrizeData::TierByPlace(int position) const {
    int tier = 1;
    while (tier <= NumListedTiers() && !GetRankingRangeForTier(tier).Holds(position)) {
        ++tier;
    }
    return tier;
}

int TieredEventPrizeData::GetTierNumber(int position) const {
    int tier = TierByPlace(position);
    // Without default prizes, a place below the listed tiers gives kNumPrizeTiers.
    return tier <= TotalPrizeTierCount() ? tier : kNumPrizeTiers;
}

std::optional<int> TieredEventPrizeData::GetTierEarned(int position, int ticketsPlayed) const {
    int tier = TierByPlace(position);
    // If tier 1 needs 10 tickets and tier 2 needs 5, a player in tier 1 with 6 tickets gets tier
    // 2. The search ends at the default prizes, which need no tickets.
    while (tier <= NumListedTiers() && GetMinTicketsToUnlockTier(tier) > ticketsPlayed) {
        ++tier;
    }
    return tier <= TotalPrizeTierCount() ? std::optional(tier) : std::nullopt;
}

}  // namespace gridlane
