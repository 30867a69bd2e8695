// The scripted player in the club war.
#pragma once

#include "tools/play/journey.h"

namespace gridlane {

class ClubsWarMapSector;
class War;

namespace gifts {

/// Puts the player into the faction in that row of the sheet "ClubFactions", counted from 0. Their level must be high
/// enough for the clubs.
Gift Faction(int faction);

}  // namespace gifts

/// Lets the manager fetch the map, as the club's tile and a deep link do, and waits for it.
void FetchWarMap(Journey& journey);
/// The sector of the game's map with that name on its tile: "F7".
const ClubsWarMapSector& SectorNamed(const std::string& name);
/// Waits until the game knows the same owners, events, rests and sides of battles as the server.
void AgreeOnWarMap(Journey& journey);

/// The map in letters, as it looks on the screen: each sector has the letter of its owner's colour, a capital for a
/// headquarters; * is a battle.
std::string PictureOf(const War& war);

}  // namespace gridlane
