// What a player can be given without earning it, so that a journey begins where it gets interesting.
#pragma once

#include <functional>
#include <string>

#include "contracts/cards/card_fwd.h"

namespace gridlane {

class GameServer;
class ServerPlayer;

/// A change of what the server knows of a player. A feature brings its own in a file of its own, as functions like
/// those below.
using Gift = std::function<void(ServerPlayer& player, GameServer& server)>;

namespace gifts {

Gift Level(int level);
/// These set the balance; they don't add to it.
Gift Cash(int balance);
Gift Gold(int balance);
Gift FestivalPasses(int balance);
Gift GarageSlots(int slots);

/// Changes only the date in the player's profile.
Gift RegisteredDaysAgo(int days);

/// Takes away all cards, those for beginners too.
Gift EmptyGarage();
/// The first car whose "Maker Model (1998)" contains the name.
const CardData& CarNamed(const std::string& name);
/// A card of that car. If the garage is full, it gets another slot.
Gift Card(std::string name);
/// That many more cards, of cars from all over the sheet; always the same ones.
Gift Cards(int count);

}  // namespace gifts

}  // namespace gridlane
