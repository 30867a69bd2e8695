// The scripted player's way through the campaign.
#pragma once

#include "tools/balancing/hand_chooser.h"
#include "tools/play/features/match.h"
#include "tools/play/gifts.h"
#include "tools/play/journey.h"

namespace gridlane {

namespace gifts {

/// Replaces all cards by the five that the player has after the lessons.
Gift StarterCards();
/// The first `matches` matches of the campaign are won with that many stars each. Their picks are spent, and brought no
/// car. Only the locations of these matches are unlocked.
Gift CampaignWins(int matches, int stars = 3);

}  // namespace gifts

/// From home to the map of the first campaign.
void ReachMap(Journey& journey);
/// From home to the matches of its first location.
void ReachFirstLocation(Journey& journey);
/// On the list of a location's matches: scrolls to the tile of that match, counted from 1, and returns it.
SceneObject& MatchTile(Journey& journey, int number);
/// From home to the hand screen of a match of the first location, counted from 1.
void ReachMatch(Journey& journey, int number);
/// From the hand screen to the result of the match, with the hand and the order that a thinking player would choose.
/// `play` is SkipMatch or WatchMatch.
void PlayBestHand(Journey& journey, void (*play)(Journey&) = SkipMatch);
/// The same for a match of another mode.
void PlayBestHand(Journey& journey, const HandChooser::Task& match, void (*play)(Journey&) = SkipMatch);

}  // namespace gridlane
