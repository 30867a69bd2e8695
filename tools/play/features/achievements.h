// Where a journey begins in the achievements. Tracks and goals are named as in their sheets.
#pragma once

#include "tools/play/gifts.h"

namespace gridlane::gifts {

/// Every scripted player begins with this: the first week runs, but its goals are behind them, so no banner comes.
Gift NoAchievementBanners();
/// Nothing is done on any track, as for a real new player.
Gift FreshAchievements();

Gift AchievementProgress(std::string goalId, int progress);
Gift AchievementPoints(std::string track, int points);

}  // namespace gridlane::gifts
