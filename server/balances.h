// Takes the price of something from a player's balances.
#pragma once

#include "contracts/player/currency_amount.h"

namespace gridlane {

class ServerPlayer;

/// Refuses a player who can't afford it. The game learns the new balance from the profile that comes with the answer.
void Charge(ServerPlayer& player, const CurrencyAmount& price);

}  // namespace gridlane
