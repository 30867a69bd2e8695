/*
 * Merges item counts by GUID, using a linear search.
 */
#include "contracts/player/item_handle.h"

#include <algorithm>

namespace gridlane {

void AddItem(std::vector<ItemHandle>& items, const ItemHandle& more) {
    auto known = std::ranges::find(items, more.item, &ItemHandle::item);
    if (known == items.end()) {
        items.push_back(more);
    } else {
        // A negative count lowers it; an entry that reaches 0 stays listed.
        known->count += more.count;
    }
}

}  // namespace gridlane
