/*
 * Sends a click on the purchase button on as an event that requests the store's screen.
 */
#include "ui/cards/decorations/grid_tiles.h"

#include "contracts/game/game_event_code.h"

namespace gridlane {

DESCRIBED(UICarPurchaseButton)
DESCRIBED(UIEmptyCardSlot)

void UICarPurchaseButton::OnClicked() {
    Route(GameEventCode::Store_RequestStoreScreen);
}

}  // namespace gridlane
