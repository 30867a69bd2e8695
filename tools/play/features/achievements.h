// Sets the achievements with which a journey begins. Tracks and goals are named as in their sheets.
#pragma once

#include "tools/play/gifts.h"

namespace gridlane::gifts {

/// Every scripted player begins with this: the first week is running, but its goals are done, so no banner
/// appears. Only those for a level are still to be reached.
Gift NoAchievementBanners();
/// No goal is done on any track, as for a real new player.
Gift FreshAchievements();

Gift AchievementProgress(std::string goalId, int progress);
Gift AchievementPoints(std::string track, int points);

}  // namespace gridlane::gifts
