// A number of pieces of one inventory item.
#pragma once

#include <vector>

#include "engine/core/guid.h"

namespace gridlane {

struct ItemHandle {
    GUID item{};
    int count = 0;

    friend bool operator==(const ItemHandle&, const ItemHandle&) = default;
};

/// Adds an item to a list, or raises its count if it is listed already.
void AddItem(std::vector<ItemHandle>& items, const ItemHandle& more);

}  // namespace gridlane
