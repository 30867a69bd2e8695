// The kept cards as screens ask for them: from weak to strong, and counted by tier, maker and car.
#pragma once

#include <array>
#include <unordered_map>

#include "cards/tables/card_tier_list.h"
#include "contracts/cards/card_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

/// The count of each car lies with the car itself, where filters read it: CardData::GarageKeptInstancesCount.
class GarageCensus {
public:
    /// Begins anew with these cards.
    void Count(const CardRecordList& keptCards);
    void Add(const std::shared_ptr<CardRecord>& card);
    void Remove(const std::shared_ptr<CardRecord>& card);

    /// Of equal ones the newer comes later.
    const CardRecordList& ByHandRating() const { return m_keptCardsSortedByHandRating; }
    int CardsOfTier(int tier) const { return m_keptCardTierCounts.at(static_cast<size_t>(tier - 1)); }
    int DifferentCarsOf(const GUID& manufacturer) const;

private:
    void Tally(const CardData& car);

    CardRecordList m_keptCardsSortedByHandRating;
    std::array<int, kNumTiers> m_keptCardTierCounts{};
    std::unordered_map<GUID, int> m_differentCars;  // by maker
};

}  // namespace gridlane
