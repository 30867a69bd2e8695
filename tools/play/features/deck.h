// Cards and items for a journey that begins with them.
#pragma once

#include "contracts/cards/car_types.h"
#include "tools/play/gifts.h"

namespace gridlane {

class Journey;

namespace gifts {

/// Won, and waiting to be kept or sold. Named as for Card.
Gift HeldCard(std::string name);
/// So many different cars of a tier, always the same ones: kept, or held.
Gift CardsOfTier(int tier, int count, CardServerState state = CardServerState::kKept);

/// Hardly two cards of a large garage are then alike; always in the same way.
Gift AllUpgradedAtRandom();

// These change the card that was given last: Give(gifts::Card("Pappel"), gifts::Upgraded(3, 1, 0), gifts::Locked()).
/// Levels from 0 to 9. At 3 and 6 the part stands at its fuse.
Gift Upgraded(int engine, int weight, int chassis);
/// Of a part that stands at its fuse; it begins now.
Gift Fusing(CardUpgradeType part);
Gift RacesLeft(int races);
Gift Locked();

/// So many more of the item with that analytics name in the sheet "Items": "FuseToken3", "ComponentEngine".
Gift Item(std::string name, int count);
/// Three upgraded cards that the next start has corrected.
Gift CardsOfOlderTiers();

}  // namespace gifts

/// Hands a running game the held cards that it doesn't know yet, as the popup of a prize would.
void DeliverHeldCards(Journey& journey);

}  // namespace gridlane
