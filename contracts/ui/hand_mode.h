// What the player does with the hand of five cards.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// Choosing the cards of a match; choosing one for each race; nothing.
NAMED_ENUM(HandMode, int, None = -1, PickingForMatch, PickingForChallenge, Locked)

/// Why the hand screen is open.
NAMED_ENUM(PickPlayerDeckMode, int, CardManagement, CardManagementAllCards, PickingForMatch, PickingForClubEvent)

}  // namespace gridlane
