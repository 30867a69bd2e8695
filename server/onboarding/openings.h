// Which opening each player has had: the lessons, the stories, or none.
#pragma once

#include "contracts/onboarding/opening.h"

namespace gridlane {

class ServerPlayer;
struct Call;

/// Opening::None also for players who registered before there were openings, and for those who were in the lessons when
/// these were switched off.
Opening OpeningOf(ServerPlayer& player);
/// A player who has no car yet when the lessons are switched off begins as new players do now.
void BeginAnewWithoutLessons(Call& call);

}  // namespace gridlane
