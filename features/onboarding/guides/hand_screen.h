// What lessons and stories point at while the player picks a hand or sets it against the races.
#pragma once

#include <vector>

#include "engine/core/object.h"

namespace gridlane {

class CardRecord;
class ScreenBase;
class UICardGridEntry;
class UIHandCard;
class UIPickPlayerDeckScreen;

/// The card in the bar at the bottom; slot 0 is the leftmost.
UIHandCard& HandCard(int slot);
/// The slot that shows that card. The player may have dragged it along the hand.
Ref<SceneObject> FindInHand(const CardRecord& card);
/// Those of the garage that show a card, from the left.
std::vector<Ref<UICardGridEntry>> CellsOf(const UIPickPlayerDeckScreen& screen);
/// Closes the preview of the match, which would cover the garage.
void FoldPreviewAway(const ScreenBase& screen);
/// Shows it again, with the button that fills the rest of the hand.
void UnfoldPreview(const ScreenBase& screen);

}  // namespace gridlane
