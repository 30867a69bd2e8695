// Items that the player must have, or pays, for something.
#pragma once

#include "engine/core/guid.h"

namespace gridlane {

struct InventoryRequirementData {
    GUID ItemGuid{};
    int ItemCount = 0;
    bool IsItemConsumable = false;  // meeting the requirement uses them up
};

}  // namespace gridlane
