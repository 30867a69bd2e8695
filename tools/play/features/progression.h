// Sets the daily gifts and milestones with which a journey begins.
#pragma once

#include "contracts/progression/objective_type.h"
#include "tools/play/gifts.h"

namespace gridlane::gifts {

/// Every scripted player begins with this, so that the popup of the daily gift appears only in journeys that want it.
Gift NoDailyGift();
/// The next daily gift is due, after `giftsClaimed` claimed ones.
Gift DailyGift(int giftsClaimed = 0);

/// Sets the season's points; it doesn't add to them.
Gift MilestonePoints(int points);
/// Replaces today's goal of the same group by the easiest goal of that type, with this progress.
Gift MilestoneGoal(ObjectiveType type, int progress = 0);

}  // namespace gridlane::gifts
