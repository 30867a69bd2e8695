/*
 * Keeps a sorted list and several counts in step with the kept cards. Count builds them afresh,
 * while Add and Remove change them by one card. The count for each car lies in the shared card
 * table, and its steps from 0 to 1 and back decide when a maker gains or loses a different car.
 */
#include "player/deck/garage_census.h"

#include <algorithm>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "foundation/containers/maps.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

namespace {

int HandRating(const std::shared_ptr<CardRecord>& card) {
    return card->CardData().HandRating();
}

}  // namespace

void GarageCensus::Count(const CardRecordList& keptCards) {
    // Cars that are no longer kept must go back to 0 too.
    for (const CardData* car : DesignTable<CardList>()->AllCards()) {
        car->ResetGarageInstancesCount();
    }
    m_keptCardTierCounts.fill(0);
    m_differentCars.clear();
    for (const std::shared_ptr<CardRecord>& card : keptCards) {
        Tally(card->CardData());
    }
    m_keptCardsSortedByHandRating = keptCards;
    std::ranges::stable_sort(m_keptCardsSortedByHandRating, {}, HandRating);
}

void GarageCensus::Add(const std::shared_ptr<CardRecord>& card) {
    CardRecordList& sorted = m_keptCardsSortedByHandRating;
    // With ratings 10, 20, 20, 30, a new 20 goes in front of the 30.
    sorted.insert(std::ranges::upper_bound(sorted, HandRating(card), {}, HandRating), card);
    Tally(card->CardData());
}

void GarageCensus::Tally(const CardData& car) {
    // Tier 1 is at index 0. A tier out of range throws.
    ++m_keptCardTierCounts.at(static_cast<size_t>(car.Tier() - 1));
    car.IncrementGarageInstancesCount();
    if (car.GarageKeptInstancesCount() == 1) {
        ++m_differentCars[car.ManufacturerGuid()];
    }
}

void GarageCensus::Remove(const std::shared_ptr<CardRecord>& card) {
    // Compares pointers. A card that was never counted changes no counts.
    if (std::erase(m_keptCardsSortedByHandRating, card) == 0) {
        return;
    }
    const CardData& car = card->CardData();
    --m_keptCardTierCounts.at(static_cast<size_t>(car.Tier() - 1));
    car.DecrementGarageInstancesCount();
    if (car.GarageKeptInstancesCount() == 0) {
        --m_differentCars[car.ManufacturerGuid()];
    }
}

int GarageCensus::DifferentCarsOf(const GUID& manufacturer) const {
    return ValueOrNone(m_differentCars, manufacturer);
}

}  // namespace gridlane
