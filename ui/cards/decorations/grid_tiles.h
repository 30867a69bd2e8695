// Tiles between the cards of a grid. Each is as large as the card template "CardGrid".
#pragma once

#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

/// A button that leads to the store. Its template is "CarPurchaseButton".
class UICarPurchaseButton : public UIGridEntry {
    DESCRIBE(UICarPurchaseButton, UIGridEntry, OnClicked)
public:
    void OnClicked();
};

/// A free place in the garage. Its template is "EmptyCardSlot".
class UIEmptyCardSlot : public UIGridEntry {
    DESCRIBE(UIEmptyCardSlot, UIGridEntry)
};

}  // namespace gridlane
