// Finds the best hand for a festival match, of cars that any pack may bring: no prize cars, no upgrades.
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

inline HandChooser::Choice WinningHand(const FestivalMatchData& match, HandChooser& chooser) {
    CardRecordList cards;
    for (const CardData& car : DesignTable<CardList>()->Data()) {
        if (!car.IsPrizeCar()) {
            cards.push_back(std::make_shared<CardRecord>(car));
        }
    }
    return chooser.Choose(match, cards, match.HandRQ());
}

}  // namespace gridlane
