// Shows which item a pack costs, and how many of it the player has.
#pragma once

#include "contracts/player/item_handle.h"
#include "features/card_care/notices/ui_needed_items_popup.h"
#include "platform/languages/localisation.h"
#include "ui/items/ui_inventory_requirement_display.h"

namespace gridlane {

class InventoryItemCostPopupController : public Object, public IUINeededItemsPopupController {
public:
    explicit InventoryItemCostPopupController(const ItemHandle& items) : m_items(items) {}

    void RefreshUI(UINeededItemsPopup& popup) override {
        popup.SetupRequirements({{m_items.item, m_items.count, true}},
                                UIInventoryRequirementDisplay::TextDisplayMethod::Fraction);
        popup.SetupTopLabel(Localisation::Localise("LADDER_ITEM_REQUIRED_DETAILS"));
    }

private:
    ItemHandle m_items;
};

}  // namespace gridlane
