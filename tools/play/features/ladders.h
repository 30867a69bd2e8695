// The scripted player's way through the ladders. A ladder is named by its key in the sheet, and must be running.
#pragma once

#include "server/ladders/ladder_run.h"
#include "tools/balancing/hand_chooser.h"
#include "tools/play/gifts.h"
#include "tools/play/journey.h"

namespace gridlane {

/// The cars that a player of level 150 may well have: four dozen of up to the fourth tier, without upgrades.
CardDataList GoodGarage();
/// The match on that rung, counted from 0.
HandChooser::Task MatchOnRung(const LadderRun& run, int rung, ICardFilteringManager& filtering);

namespace gifts {

/// Gives level 150 and GoodGarage().
Gift ReadyForLadders();
/// The first rungs are beaten, each once, and gave no prizes.
Gift RungsBeaten(std::string ladder, int rungs);
Gift LadderAttempts(std::string ladder, int attempts);

}  // namespace gifts

/// From home to the rungs of that ladder. The boss's speech stays open.
void ReachLadder(Journey& journey, const std::string& ladder);
/// On the list of rungs: scrolls to the button that plays that rung, counted from 0, and returns it.
SceneObject& PlayButtonOfRung(Journey& journey, int rung);
/// From the hand screen to the result, with the hand and the order that a thinking player would choose.
void PlayBestLadderHand(Journey& journey);
/// From the result past the prizes back to the rungs. Doesn't open packs.
void CollectLadderPrizes(Journey& journey);

}  // namespace gridlane
