/*
 * Builds the row anew on each call: the old tiles are removed, then the template is instantiated
 * once per requirement, in the given order. The inventory service supplies the item's definition
 * and, for fractions, the number that the player owns.
 */
#include "ui/items/ui_inventory_requirement_display.h"

#include "contracts/player/i_inventory_service.h"
#include "player/inventory/inventory_item.h"
#include "ui/items/ui_inventory_requirement_element.h"

namespace gridlane {

DESCRIBED(UIInventoryRequirementDisplay)

void UIInventoryRequirementDisplay::Setup(const std::vector<InventoryRequirementData>& requirements,
                                          TextDisplayMethod textDisplayMethod, const Options& options) {
    // The exchange empties m_elements before the first new tile is added, so it never mixes old
    // tiles with new ones. CleanUp comes first, while the tile still exists.
    for (const Ref<UIInventoryRequirementElement>& element : std::exchange(m_elements, {})) {
        element->CleanUp();
        element->Owner().SetActive(false);
        element->Owner().Destroy();
    }
    for (const InventoryRequirementData& needed : requirements) {
        UIInventoryRequirementElement& element =
            *m_elements.emplace_back(m_elementTemplate->Instantiate(&Owner()).Find<UIInventoryRequirementElement>());
        std::shared_ptr<InventoryItem> item = m_inventoryService->GetItemDefinition(needed.ItemGuid);
        if (textDisplayMethod == TextDisplayMethod::Fraction) {
            std::shared_ptr<VirtualItem> stock = m_inventoryService->GetItem(needed.ItemGuid);
            // No stock entry counts as owning none, so a need of 3 shows "0/3".
            element.Setup(item.get(), needed.ItemCount, stock ? stock->ItemCount() : 0);
        } else if (textDisplayMethod == TextDisplayMethod::QuantityOnly) {
            element.Setup(item.get(), needed.ItemCount);
        } else {
            // An empty text also hides the background of the count. An unknown item still shows
            // its error text.
            element.Setup(item.get(), "");
        }
        element.OnItemClicked = options.onItemClicked;
        element.SetItemConsumed(options.hasBeenConsumed);
    }
}

}  // namespace gridlane
