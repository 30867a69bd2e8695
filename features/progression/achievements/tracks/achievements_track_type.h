// The kinds of achievement tracks. The server uses the same numbers.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// Onboarding is the first week of a new player. A repeating track starts anew after each period, and a permanent one
/// never ends.
NAMED_ENUM(AchievementsTrackType, int, Invalid, Onboarding, Repeating, Permanent, DateLimited)

}  // namespace gridlane
