// The gift of the day. The gifts follow a calendar that begins again after its last day. A player who misses a day
// loses nothing.
#pragma once

#include "network/records/progression_records.h"

namespace gridlane {

class ServerPlayer;

/// Prepares the player's next gift: the one that follows after `totalGiftsClaimed` claimed ones. If it is a mystery, it
/// is drawn now, before it is claimed.
void PrepareDailyGift(ServerPlayer& player, int totalGiftsClaimed, DateTime due);

}  // namespace gridlane
