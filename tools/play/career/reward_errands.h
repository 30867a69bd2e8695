// What the player of a career gets for coming back, and for what they have done anyway.
#pragma once

#include <optional>

#include "tools/play/career/errand.h"
#include "tools/play/journey.h"

namespace gridlane::errands {

/// Those with a dot on the home screen begin there, and are done at once when it shows none.
Errand ClaimDailyGift(Journey& journey);
Errand ClaimMilestones(Journey& journey);
Errand ClaimAchievements(Journey& journey);
/// The ladders for cash and for gold, to their tops.
Errand WatchAdverts(Journey& journey);
/// None while no free box is unlocked.
std::optional<Errand> OpenBox(Journey& journey);

}  // namespace gridlane::errands
