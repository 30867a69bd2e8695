// When a car moves to another tier, its upgraded cards are set back, and their owners are paid in tokens.
#pragma once

#include "engine/core/date_time.h"

namespace gridlane {

class ServerPlayer;

/// For trying this out: gives three upgraded cards that date from when their cars stood a tier lower.
void GiveCardsOfOlderTiers(ServerPlayer& player, DateTime now);

}  // namespace gridlane
