// The scripted player on the screens of the clubs. Sectors are known by the names on their tiles: "F7".
#pragma once

#include "server/clubs/war.h"
#include "tools/play/journey.h"

namespace gridlane {

namespace gifts {

/// In place of the garage: the five strongest cars that the battle of that sector allows.
Gift CarsForSector(std::string sector);

}  // namespace gifts

std::string NameOf(const War::Sector& sector);
/// One that the faction can attack and nobody has attacked yet.
std::string CalmBorderSector(GameServer& server, int faction);
/// From home or the list of events: taps the clubs' tile.
void EnterClubs(Journey& journey);
/// From the map to the page of that sector's battle.
void OpenBattle(Journey& journey, const std::string& sector);
/// From there, with the first cars of the garage, to the choice of an opponent; events.h has the steps from there on.
void JoinBattle(Journey& journey);

}  // namespace gridlane
