// How the player of a career looks after their cards, and what they spend on them.
#pragma once

#include <optional>

#include "contracts/cards/card_fwd.h"
#include "contracts/player/currency_amount.h"
#include "tools/play/career/errand.h"
#include "tools/play/journey.h"

namespace gridlane {

/// Each function returns none if there is nothing to do, or if the player can't pay for it.
namespace errands {

/// Keeps every new car and one spare of it for fuses, and sells the rest. Buys more slots for a full garage, as long as
/// there is gold.
std::optional<Errand> SortOutNewCars(Journey& journey);
/// Upgrades each part by one step, with a token if the player has one.
std::optional<Errand> Upgrade(Journey& journey, const std::shared_ptr<CardRecord>& card);
/// Fuses the first part that is ready for it, with three spare cards.
std::optional<Errand> Fuse(Journey& journey, const std::shared_ptr<CardRecord>& card);
/// Buys the most expensive regular pack within the budget.
std::optional<Errand> BuyPack(Journey& journey, CurrencyAmount budget);

}  // namespace errands

}  // namespace gridlane
