// The scripted player on the screens of the clubs. Sectors have the names on their tiles: "F7".
#pragma once

#include "server/clubs/war.h"
#include "tools/play/journey.h"

namespace gridlane {

namespace gifts {

/// Replaces the garage by the five strongest cars that are allowed in the battle of that sector.
Gift CarsForSector(std::string sector);

}  // namespace gifts

std::string NameOf(const War::Sector& sector);
/// A sector that the faction can attack, and that nobody has attacked yet.
std::string CalmBorderSector(GameServer& server, int faction);
/// From home or the list of events: taps the clubs' tile.
void EnterClubs(Journey& journey);
/// From the map to the page of that sector's battle.
void OpenBattle(Journey& journey, const std::string& sector);
/// From the page of the battle, with the first cars of the garage, to the choice of an opponent. For the next steps see
/// events.h.
void JoinBattle(Journey& journey);

}  // namespace gridlane
