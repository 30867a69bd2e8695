/*
 * Passes a drop on this object to the shared DropCardOn, as the target.
 */
#include "ui/cards/hands/ui_card_deck_grid_return_cards_slot.h"

#include "ui/cards/dragging/card_slots.h"

namespace gridlane {

DESCRIBED(UICardDeckGridReturnCardsSlot)

void UICardDeckGridReturnCardsSlot::OnDrop(PointerEvent& event) {
    DropCardOn(*this, event);
}

}  // namespace gridlane
