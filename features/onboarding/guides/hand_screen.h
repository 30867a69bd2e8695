// What lessons and stories point at while the player picks a hand or sets it against the races.
#pragma once

#include <vector>

#include "engine/core/object.h"

namespace gridlane {

class ScreenBase;
class UICardGridEntry;
class UIHandCard;
class UIPickPlayerDeckScreen;

/// The card in the bar at the bottom; slot 0 is the leftmost.
UIHandCard& HandCard(int slot);
/// The cells of the garage that show a card, from left to right.
std::vector<Ref<UICardGridEntry>> CellsOf(const UIPickPlayerDeckScreen& screen);
/// Closes the preview of the match, which would cover the garage.
void FoldPreviewAway(const ScreenBase& screen);

}  // namespace gridlane
