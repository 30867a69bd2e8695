// The order in which the player wants a grid's cards.
#pragma once

#include "cards/filters/card_filtering.h"

namespace gridlane {

/// What CardSort_Selected carries, and what the sort popup is opened with. No parameter at all means no sorter.
struct CardSortSelectedData {
    CardSortType sortType = CardSortType::None;
    const CardGroupData* sorter = nullptr;
};

}  // namespace gridlane
