// Where a journey begins in the daily gifts and the milestones.
#pragma once

#include "contracts/progression/objective_type.h"
#include "tools/play/gifts.h"

namespace gridlane::gifts {

/// Every scripted player begins with this, so that the gift's popup comes only to the journeys that want it.
Gift NoDailyGift();
/// The gift that follows so many claimed ones is due.
Gift DailyGift(int giftsClaimed = 0);

/// The whole of this season's, not an addition to them.
Gift MilestonePoints(int points);
/// Today's goal of its group becomes the easiest of that type, with this progress.
Gift MilestoneGoal(ObjectiveType type, int progress = 0);

}  // namespace gridlane::gifts
