// One gift a day, along a calendar that begins anew after its last day. A day that the player misses loses nothing.
#pragma once

#include "network/records/progression_records.h"

namespace gridlane {

class ServerPlayer;

/// Makes the gift that follows so many claimed ones the player's next. A mystery is drawn here, ahead of its claim.
void PrepareDailyGift(ServerPlayer& player, int totalGiftsClaimed, DateTime due);

}  // namespace gridlane
