// The kinds of achievement tracks. The numbers are the server's.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// Onboarding is a new player's first week. A repeating track begins anew after each period; a permanent one never
/// ends.
NAMED_ENUM(AchievementsTrackType, int, Invalid, Onboarding, Repeating, Permanent, DateLimited)

}  // namespace gridlane
