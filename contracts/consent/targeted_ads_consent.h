// What the player decided about advertising that follows them. The names are stored.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(TargetedAdsConsent, int, None, LimitDataUse, DontLimitDataUse)

}  // namespace gridlane
