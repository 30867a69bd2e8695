// Whether the player allows adverts that are chosen by what they do. The names are stored.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(TargetedAdsConsent, int, None, LimitDataUse, DontLimitDataUse)

}  // namespace gridlane
