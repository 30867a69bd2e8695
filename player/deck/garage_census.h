// The kept cards in the form that screens need: sorted from weak to strong, and counted by tier, maker and car.
#pragma once

#include <array>
#include <unordered_map>

#include "cards/tables/card_tier_list.h"
#include "contracts/cards/card_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

/// The number of cards of each car is stored in the car itself, where filters read it
/// (CardData::GarageKeptInstancesCount).
class GarageCensus {
public:
    /// Forgets all earlier counts and counts these cards.
    void Count(const CardRecordList& keptCards);
    void Add(const std::shared_ptr<CardRecord>& card);
    void Remove(const std::shared_ptr<CardRecord>& card);

    /// Cards with equal ratings stay in the order in which they were added.
    const CardRecordList& ByHandRating() const { return m_keptCardsSortedByHandRating; }
    int CardsOfTier(int tier) const { return m_keptCardTierCounts.at(static_cast<size_t>(tier - 1)); }
    int DifferentCarsOf(const GUID& manufacturer) const;

private:
    void Tally(const CardData& car);

    CardRecordList m_keptCardsSortedByHandRating;
    std::array<int, kNumTiers> m_keptCardTierCounts{};
    std::unordered_map<GUID, int> m_differentCars;  // the number of different cars of each maker
};

}  // namespace gridlane
