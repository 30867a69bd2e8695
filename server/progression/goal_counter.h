// The one counter for the goals of the milestones and the achievements. A feature tells it what the player has done:
//
//   CountDeed(*call.player, {ObjectiveType::WatchAd});
//   CountDeed(*call.player, {.type = ObjectiveType::WinSpecificLadder, .subject = ladder.id.ToString()});
//
// It hears by itself of every match (completed, won, with three stars), of cars won, upgraded, fused and sold, of items
// won, of packs opened, and of cash and gold earned or spent anywhere.
//
// Deeds last as long as their request; a refused one has none. Whoever keeps goals reads them in a SideData handler.
#pragma once

#include "server/matches/matches.h"
#include "server/progression/deed.h"

namespace gridlane {

class ServerPlayer;

void CountDeed(ServerPlayer& player, Deed deed);

/// After a mode has given its prizes: the cash, gold and cars of this request also count for that mode's own goals.
void CountAsWonIn(ServerPlayer& player, MatchMode mode);

/// How much nearer the deed brings a goal of that type. A deed with a car also counts for the goal of its rarity.
int ProgressBy(const Deed& deed, ObjectiveType goal);
/// The same for a goal that is about one thing: a deed's subject, a car's property ("Japan"), or a card query.
int ProgressBy(const Deed& deed, ObjectiveType goal, const std::string& parameter);

}  // namespace gridlane
