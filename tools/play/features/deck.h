// Gives cards and items to a player before or during a journey.
#pragma once

#include <chrono>

#include "cards/new_car_time.h"
#include "contracts/cards/car_types.h"
#include "tools/play/gifts.h"

namespace gridlane {

class Journey;

/// How long a new car waits to be kept or sold.
constexpr std::chrono::duration<double> kHoldTime{kNewCarTime.TotalSeconds()};

namespace gifts {

/// A card that was won, and waits to be kept or sold. The name is as for gifts::Card.
Gift HeldCard(std::string name);
/// That many different cars of a tier, always the same ones. They are kept or held.
Gift CardsOfTier(int tier, int count, CardServerState state = CardServerState::kKept);

/// Upgrades all cards at random, so that hardly two of a large garage are alike; always in the same way.
Gift AllUpgradedAtRandom();

// These change the card that was given last: Give(gifts::Card("Pappel"), gifts::Upgraded(3, 1, 0), gifts::Locked()).
/// The levels go from 0 to 9. At 3 and 6 the part is ready for its fuse.
Gift Upgraded(int engine, int weight, int chassis);
/// Begins the fuse of a part that is ready for it.
Gift Fusing(CardUpgradeType part);
Gift RacesLeft(int races);
Gift Locked();

/// That many more of an item, which has the analytics name of the sheet "Items": "FuseToken3", "ComponentEngine".
Gift Item(std::string name, int count);
/// Three upgraded cards from before their cars changed the tier. They are corrected at the next start.
Gift CardsOfOlderTiers();

}  // namespace gifts

/// Gives a running game the held cards that it doesn't know yet, as the popup of a prize would.
void DeliverHeldCards(Journey& journey);

}  // namespace gridlane
