// Sorts many cards by their cars.
#pragma once

#include <algorithm>
#include <iterator>
#include <unordered_map>

#include "cards/card_record.h"
#include "contracts/cards/card_fwd.h"

namespace gridlane {

/// Only the cars are compared, because comparing names is slow and a large garage has each car many times. Cards of the
/// same car follow their identifiers, so that after a restart each stands where it stood.
inline void SortByCar(CardRecordList& cards, bool (*comesFirst)(const CardData* a, const CardData* b)) {
    std::unordered_map<const CardData*, CardRecordList> cardsOfCar;
    CardDataList cars;
    for (std::shared_ptr<CardRecord>& card : cards) {
        CardRecordList& alike = cardsOfCar[&card->CardData()];
        if (alike.empty()) {
            cars.push_back(&card->CardData());
        }
        alike.push_back(std::move(card));
    }
    std::ranges::stable_sort(cars, comesFirst);
    cards.clear();
    for (const CardData* car : cars) {
        CardRecordList& alike = cardsOfCar[car];
        std::ranges::sort(alike, {}, &CardRecord::Guid);
        std::ranges::move(alike, std::back_inserter(cards));
    }
}

}  // namespace gridlane
