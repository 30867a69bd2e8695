// The best hand that money can't buy: stock cars that any pack may bring.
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

/// Of every `step`th such car of the sheet.
inline HandChooser::Choice WinningHand(const FestivalMatchData& match, HandChooser& chooser, size_t step = 1) {
    CardRecordList cards;
    for (size_t place = 0; const CardData& car : DesignTable<CardList>()->Data()) {
        if (!car.IsPrizeCar() && place++ % step == 0) {
            cards.push_back(std::make_shared<CardRecord>(car));
        }
    }
    return chooser.Choose(match, cards, match.HandRQ());
}

}  // namespace gridlane
