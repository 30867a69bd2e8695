// Where the player drops a card of the hand to return it to the garage.
#pragma once

#include "engine/ui/pointer.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// It belongs on an object above the grid, so that it receives the drops on all cells.
class UICardDeckGridReturnCardsSlot : public UIElement, public IDrop {
    DESCRIBE(UICardDeckGridReturnCardsSlot, UIElement)

public:
    void OnDrop(PointerEvent& event) override;
};

}  // namespace gridlane
