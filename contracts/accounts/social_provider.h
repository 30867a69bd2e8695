// The accounts that a player can link to the game.
#pragma once

#include "engine/core/enum_flags.h"
#include "engine/core/enum_type.h"

namespace gridlane {

/// The values are bits, so that callers can name several providers.
NAMED_ENUM(ESocialProvider, int, k_eNone = 0, k_eUnassigned = 1, k_eFacebook = 2, k_eTwitter = 4, k_eGameCenter = 8,
           k_eGameCircle = 16, k_eGooglePlayGameServices = 32, k_eShare = 64, k_eGetSocial = 128, k_eAmazon = 256,
           k_eApple = 512, k_eAll = 0x0FFFFFFF)
ENUM_FLAGS(ESocialProvider)

}  // namespace gridlane
