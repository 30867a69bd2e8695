// Where a card of the hand is dropped to put it back into the garage.
#pragma once

#include "engine/ui/pointer.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Stands on an object above the grid, so that it hears the drops on all its cells.
class UICardDeckGridReturnCardsSlot : public UIElement, public IDrop {
    DESCRIBE(UICardDeckGridReturnCardsSlot, UIElement)

public:
    void OnDrop(PointerEvent& event) override;
};

}  // namespace gridlane
