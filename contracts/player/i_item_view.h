// An item of the inventory on a screen, with how many of it are given.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/guid.h"

namespace gridlane {

class InventoryItem;

/// A component that a layout may have.
class IItemView {
public:
    virtual ~IItemView() = default;
    /// The item is null when the catalogue lacks it. With the prefix the count reads "x3".
    virtual void Setup(const std::shared_ptr<InventoryItem>& item, int count, std::function<void()> clicked,
                       bool useXprefix) = 0;
    virtual void CleanUp() = 0;
};

/// What "NeededItemsPopup" is opened with to tell of items that are prizes.
struct ItemRewardDetails {
    struct Item {
        GUID id{};
        int count = 0;
    };
    static constexpr const char* kTopLabelKey = "INVENTORY_ITEM_REWARD_DETAILS";
    std::vector<Item> items{};
};

}  // namespace gridlane
