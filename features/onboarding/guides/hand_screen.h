// What lessons and stories point at while a hand is picked or set against the races.
#pragma once

#include <vector>

#include "engine/core/object.h"

namespace gridlane {

class CardRecord;
class ScreenBase;
class UICardGridEntry;
class UIHandCard;
class UIPickPlayerDeckScreen;

/// In the bar at the bottom, from the left.
UIHandCard& HandCard(int slot);
/// The slot that shows that card. The player may have dragged it along the hand.
Ref<SceneObject> FindInHand(const CardRecord& card);
/// Those of the garage that show a card, from the left.
std::vector<Ref<UICardGridEntry>> CellsOf(const UIPickPlayerDeckScreen& screen);
/// The preview of a match lies over the garage.
void FoldPreviewAway(const ScreenBase& screen);

}  // namespace gridlane
