// The outside services that are told what players do.
#pragma once

#include "engine/core/enum_flags.h"
#include "engine/core/enum_type.h"

namespace gridlane {

/// The values are bits, so that callers can name several services. As an argument, k_eNone stands for the usual ones.
NAMED_ENUM(EAnalyticsProvider, int, k_eNone = 0, k_eFlurry = 1, k_eSwrve = 2, k_eFuse = 4, k_eAmplitude = 8,
           k_eGoogle = 16, k_eHelpshift = 32, k_eTinyLoot = 64, k_eFacebook = 128, k_eMAT = 256, k_eSingular = 512,
           k_eAppsFlyer = 1024, k_eGameSparks = 4096, k_eFirebase = 8192, k_eAll = 0x0FFFFFFF)
ENUM_FLAGS(EAnalyticsProvider)

}  // namespace gridlane
