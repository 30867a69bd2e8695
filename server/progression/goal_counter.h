// The one counter for the goals of the milestones and the achievements. A feature tells it what the player has done:
//
//   CountDeed(*call.player, {ObjectiveType::WatchAd});
//   CountDeed(*call.player, {.type = ObjectiveType::WinSpecificLadder, .subject = ladder.id.ToString()});
//
// Some deeds are counted without being reported: matches (completed, won, with three stars), cars won, upgraded, fused
// and sold, items won, packs opened, and all cash and gold that is earned or spent.
//
// Deeds last as long as their request; those of a refused request don't count. A feature that keeps goals reads the
// deeds in a SideData handler.
#pragma once

#include "server/matches/matches.h"
#include "server/progression/deed.h"

namespace gridlane {

class ServerPlayer;

void CountDeed(ServerPlayer& player, Deed deed);

/// Call it after a mode has given its prizes: the cash, gold and cars of this request then also count for the goals of
/// that mode.
void CountAsWonIn(ServerPlayer& player, MatchMode mode);

/// How much progress the deed brings in a goal of that type. A deed with a car also counts for the goal of the car's
/// rarity.
int ProgressBy(const Deed& deed, ObjectiveType goal);
/// The same for a goal that is limited to one thing: to a deed's subject, to a property of cars ("Japan"), or to a card
/// query.
int ProgressBy(const Deed& deed, ObjectiveType goal, const std::string& parameter);

}  // namespace gridlane
