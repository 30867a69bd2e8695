// Which opening each player has had: the lessons, the stories, or none.
#pragma once

#include "contracts/onboarding/opening.h"

namespace gridlane {

class ServerPlayer;

/// Opening::None also for players who registered before there were openings.
Opening OpeningOf(ServerPlayer& player);

}  // namespace gridlane
