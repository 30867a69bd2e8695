// How each player has begun.
#pragma once

#include "contracts/onboarding/opening.h"

namespace gridlane {

class ServerPlayer;

/// None also for those who registered before there were others.
Opening OpeningOf(ServerPlayer& player);

}  // namespace gridlane
