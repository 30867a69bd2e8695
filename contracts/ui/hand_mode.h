// What the player does with the hand of five cards.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// PickingForMatch: the player chooses the cards of a match. PickingForChallenge: the player chooses a card for each
/// race. Locked: the hand can't be changed.
NAMED_ENUM(HandMode, int, None = -1, PickingForMatch, PickingForChallenge, Locked)

/// Why the hand screen is open.
NAMED_ENUM(PickPlayerDeckMode, int, CardManagement, CardManagementAllCards, PickingForMatch, PickingForClubEvent)

}  // namespace gridlane
