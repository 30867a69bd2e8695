// The marks that the server gives to a player.
#pragma once

#include "engine/core/enum_flags.h"
#include "engine/core/enum_type.h"

namespace gridlane {

/// The numbers are the server's bits.
NAMED_ENUM(ProfileFlags, int, None = 0, Banned = 1, FinishedFTUE = 2, Bot = 4, VIP1 = 8, VIP2 = 16, VIP3 = 32,
           ClaimedFacebookLike = 64, VIP4 = 128, VIP0 = 256, Cheater = 512, LimitDataUse = 1024, Staff = 2048,
           Influencer = 4096, RepeatMatch1 = 1 << 27, Match2HighScore = 1 << 28, FBCloudUser = 1 << 29,
           MobileUser = 1 << 30)
ENUM_FLAGS(ProfileFlags)

}  // namespace gridlane
