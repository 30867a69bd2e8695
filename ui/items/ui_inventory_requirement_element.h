// An inventory item as a prize or a price: its picture, its name and how many.
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"

namespace gridlane {

class InventoryItem;
class UILoadedImage;

/// The template "ItemTile", as large as "CardGrid".
class UIInventoryRequirementElement : public Component {
    DESCRIBE(UIInventoryRequirementElement, Component, m_itemCountRequired, m_itemName, m_imageLoader)
public:
    static constexpr const char* kItemErrorText = "Item Error";

    /// The item is null when the catalogue lacks it.
    void Setup(const InventoryItem* item, const std::string& countText, const Color& countColour = Look::kText);

private:
    Ref<Label> m_itemCountRequired;
    Ref<Label> m_itemName;
    Ref<UILoadedImage> m_imageLoader;
};

}  // namespace gridlane
