// The scripted player's way through the ladders. A ladder is named by its key in the sheet, and must be running.
#pragma once

#include "server/ladders/ladder_run.h"
#include "tools/balancing/hand_chooser.h"
#include "tools/play/gifts.h"
#include "tools/play/journey.h"

namespace gridlane {

/// What a player of level 150 may well have: four dozen cars of up to the fourth tier, none of them upgraded.
CardDataList GoodGarage();
/// From 0.
HandChooser::Task MatchOnRung(const LadderRun& run, int rung, ICardFilteringManager& filtering);

namespace gifts {

/// Level 150 and that garage.
Gift ReadyForLadders();
/// Each once, without their prizes.
Gift RungsBeaten(std::string ladder, int rungs);
Gift LadderAttempts(std::string ladder, int attempts);

}  // namespace gifts

/// From home to the rungs; what the boss says stays open.
void ReachLadder(Journey& journey, const std::string& ladder);
/// Among the rungs: the button that plays that one, from 0, once it is in view.
SceneObject& PlayButtonOfRung(Journey& journey, int rung);
/// From the hand screen to the result, with the hand and the order that a thinking player would choose.
void PlayBestLadderHand(Journey& journey);
/// From the result past the prizes, but for packs, to the rungs.
void CollectLadderPrizes(Journey& journey);

}  // namespace gridlane
