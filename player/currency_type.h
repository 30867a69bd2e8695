// What the player pays with.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// Stored and sent as its number; the name is that of the balance.
NAMED_ENUM(CurrencyType, int, Free, Cash, Gold, FestivalPasses, InventoryItem)

}  // namespace gridlane
