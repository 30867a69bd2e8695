// The scripted player's way through the campaign.
#pragma once

#include "tools/balancing/hand_chooser.h"
#include "tools/play/gifts.h"
#include "tools/play/journey.h"

namespace gridlane {

namespace gifts {

/// The five cards with which the lessons let a player go, in place of all others.
Gift StarterCards();
/// The first so many matches of the campaign are won with so many stars each; their picks are spent, on no car.
/// The locations that hold them are unlocked, and no other.
Gift CampaignWins(int matches, int stars = 3);

}  // namespace gifts

/// From home to the map of the first campaign.
void ReachMap(Journey& journey);
/// From home to the matches of its first location.
void ReachFirstLocation(Journey& journey);
/// On the list of a location's matches: the tile of that one, from 1, once it is in view.
SceneObject& MatchTile(Journey& journey, int number);
/// From home to the hand for a match of the first location, from 1.
void ReachMatch(Journey& journey, int number);
/// From the hand screen to the result of the match, with the hand and the order that a thinking player would choose.
void PlayBestHand(Journey& journey);
/// The same in another mode.
void PlayBestHand(Journey& journey, const HandChooser::Task& match);

}  // namespace gridlane
