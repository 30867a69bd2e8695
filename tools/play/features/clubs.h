// The scripted player in the club war.
#pragma once

#include "tools/play/journey.h"

namespace gridlane {

class ClubsWarMapSector;
class War;

namespace gifts {

/// By its row in the sheet "ClubFactions", from 0. The player must be high enough for the clubs.
Gift Faction(int faction);

}  // namespace gifts

/// Asks the manager for it, as the club's tile and a deep link do, and waits until it has come.
void FetchWarMap(Journey& journey);
/// On the game's map, by the name on its tile: "F7".
const ClubsWarMapSector& SectorNamed(const std::string& name);
/// Waits until owners, events, rests and the sides of all battles are the server's.
void AgreeOnWarMap(Journey& journey);

/// In letters, as it lies on the screen: the owner's colour, in capitals for a headquarters; * for a battle.
std::string PictureOf(const War& war);

}  // namespace gridlane
