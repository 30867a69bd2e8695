// The kinds of achievement tracks. The server uses the same numbers.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// Onboarding is a new player's first week. Repeating tracks start anew after each period; permanent ones never end.
NAMED_ENUM(AchievementsTrackType, int, Invalid, Onboarding, Repeating, Permanent, DateLimited)

}  // namespace gridlane
