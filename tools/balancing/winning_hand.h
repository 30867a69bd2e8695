// Finds the best hand for a festival match, of cars that any pack may bring: no prize cars.
#pragma once

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "foundation/sheets/design_table.h"
#include "match/festivals/festival_match_data_list.h"
#include "tools/balancing/hand_chooser.h"

namespace gridlane {

inline const FestivalMatchData& FestivalMatch(int index) {
    return *DesignTable<FestivalMatchDataList>()->GetEntryByIndex(index);
}

/// Each part of the cars is upgraded that often.
inline HandChooser::Choice WinningHand(const FestivalMatchData& match, HandChooser& chooser, int upgrades = 0) {
    CardRecordList cards;
    for (const CardData& car : DesignTable<CardList>()->Data()) {
        if (!car.IsPrizeCar()) {
            CardRecord& card = *cards.emplace_back(std::make_shared<CardRecord>(car));
            for (int i = 0; i < upgrades; ++i) {
                for (auto part : {CardUpgradeType::Engine, CardUpgradeType::Weight, CardUpgradeType::Chassis}) {
                    card.PerformUpgrade(part);
                }
            }
        }
    }
    return chooser.Choose(match, cards, match.HandRQ());
}

}  // namespace gridlane
