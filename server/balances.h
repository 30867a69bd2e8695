// What a player pays with.
#pragma once

#include "contracts/player/currency_amount.h"

namespace gridlane {

class ServerPlayer;

/// Refuses a player who can't afford it. The new balance reaches the game with the profile of the answer.
void Charge(ServerPlayer& player, const CurrencyAmount& price);

}  // namespace gridlane
