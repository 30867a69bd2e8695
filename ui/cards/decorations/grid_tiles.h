// What stands between the cards of a grid, each as large as "CardGrid".
#pragma once

#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

/// The template "CarPurchaseButton": the way to the store.
class UICarPurchaseButton : public UIGridEntry {
    DESCRIBE(UICarPurchaseButton, UIGridEntry, OnClicked)
public:
    void OnClicked();
};

/// The template "EmptyCardSlot": a free place in the garage.
class UIEmptyCardSlot : public UIGridEntry {
    DESCRIBE(UIEmptyCardSlot, UIGridEntry)
};

}  // namespace gridlane
