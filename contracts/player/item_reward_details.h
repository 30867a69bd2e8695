// The parameter of "NeededItemsPopup" when it shows items that are prizes.
#pragma once

#include <vector>

#include "engine/core/guid.h"

namespace gridlane {

struct ItemRewardDetails {
    struct Item {
        GUID id{};
        int count = 0;
    };
    static constexpr const char* kTopLabelKey = "INVENTORY_ITEM_REWARD_DETAILS";

    std::vector<Item> items{};
};

}  // namespace gridlane
