#include "ui/items/ui_inventory_requirement_display.h"

#include "contracts/player/i_inventory_service.h"
#include "engine/core/format.h"
#include "engine/view/look.h"
#include "player/inventory/inventory_item.h"
#include "ui/items/ui_inventory_requirement_element.h"

namespace gridlane {

DESCRIBED(UIInventoryRequirementDisplay)

void UIInventoryRequirementDisplay::Setup(const std::vector<InventoryRequirementData>& requirements,
                                          TextDisplayMethod textDisplayMethod) {
    for (const Ref<UIInventoryRequirementElement>& element : std::exchange(m_elements, {})) {
        element->Owner().Destroy();
    }
    for (const InventoryRequirementData& needed : requirements) {
        UIInventoryRequirementElement& element =
            *m_elements.emplace_back(m_elementTemplate->Instantiate(&Owner()).Find<UIInventoryRequirementElement>());
        std::shared_ptr<InventoryItem> item = m_inventoryService->GetItemDefinition(needed.ItemGuid);
        if (textDisplayMethod == TextDisplayMethod::Fraction) {
            std::shared_ptr<VirtualItem> stock = m_inventoryService->GetItem(needed.ItemGuid);
            int held = stock ? stock->ItemCount() : 0;
            element.Setup(item.get(), Format("{0}/{1}", held, needed.ItemCount),
                          held < needed.ItemCount ? Look::kBad : Look::kGood);
        } else {
            element.Setup(item.get(),
                          textDisplayMethod == TextDisplayMethod::None ? "" : Format("x{0}", needed.ItemCount));
        }
    }
}

}  // namespace gridlane
