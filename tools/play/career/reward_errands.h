// The rewards that the player of a career collects for coming back, and for what they have done anyway.
#pragma once

#include <optional>

#include "tools/play/career/errand.h"
#include "tools/play/journey.h"

namespace gridlane::errands {

/// Errands for rewards that the home screen marks with a dot begin there, and are done at once if there is no dot.
Errand ClaimDailyGift(Journey& journey);
Errand ClaimMilestones(Journey& journey);
Errand ClaimAchievements(Journey& journey);
/// Watches adverts up to the top of the ladders for cash and for gold.
Errand WatchAdverts(Journey& journey);
/// None if no free box is unlocked.
std::optional<Errand> OpenBox(Journey& journey);

}  // namespace gridlane::errands
