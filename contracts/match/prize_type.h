// What can be won, in every mode and reward of the game.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// The server sends these numbers.
NAMED_ENUM(PrizeType, int, NULL_ = -1, XP, Cash, Gold, Card, CardPack, RaceQuota, GarageSlots, GroupCard, FactionPoints,
           FestivalPasses, InventoryItems, FlexibleCardPack)

}  // namespace gridlane
