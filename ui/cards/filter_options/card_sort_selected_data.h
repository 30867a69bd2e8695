// How the player has sorted a grid of cards.
#pragma once

#include "cards/filters/card_filtering.h"

namespace gridlane {

/// The parameter of CardSort_Selected and of the sort popup. No parameter means that no sorter is chosen.
struct CardSortSelectedData {
    CardSortType sortType = CardSortType::None;
    const CardGroupData* sorter = nullptr;
};

}  // namespace gridlane
