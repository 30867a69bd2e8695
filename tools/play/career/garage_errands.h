// How the player of a career looks after their cards, and what they spend on them.
#pragma once

#include <optional>

#include "contracts/cards/card_fwd.h"
#include "contracts/player/currency_amount.h"
#include "tools/play/career/errand.h"
#include "tools/play/journey.h"

namespace gridlane {

/// Each is none when there is nothing to do, or they can't pay for it.
namespace errands {

/// Keeps every new car and one spare of it for fuses, and sells the rest. A full garage grows while gold lasts.
std::optional<Errand> SortOutNewCars(Journey& journey);
/// One step on each part, with a token where they have one.
std::optional<Errand> Upgrade(Journey& journey, const std::shared_ptr<CardRecord>& card);
/// The first part that waits for it, with three spares.
std::optional<Errand> Fuse(Journey& journey, const std::shared_ptr<CardRecord>& card);
/// The dearest of the regular packs that costs no more than that.
std::optional<Errand> BuyPack(Journey& journey, CurrencyAmount budget);

}  // namespace errands

}  // namespace gridlane
