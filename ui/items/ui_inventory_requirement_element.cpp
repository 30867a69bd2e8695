#include "ui/items/ui_inventory_requirement_element.h"

#include "contracts/ui/screen_words.h"
#include "player/inventory/inventory_item.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UIInventoryRequirementElement)

void UIInventoryRequirementElement::Setup(const InventoryItem* item, const std::string& countText,
                                          const Color& countColour) {
    m_itemCountRequired->SetText(countText);
    m_itemCountRequired->SetColor(countColour);
    m_itemName->SetText(item ? item->ItemName() : kItemErrorText);
    if (item) {
        m_imageLoader->Setup(item->ImageName(), ScreenImageFlags::Inventory);
    } else {
        m_imageLoader->Clear();
    }
}

}  // namespace gridlane
