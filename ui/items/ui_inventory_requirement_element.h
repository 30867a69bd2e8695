// An inventory item as a prize or a price, with its picture, name and quantity.
#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"

namespace gridlane {

class InventoryItem;
class UILoadedImage;

/// Its template "ItemTile" has the size of "CardGrid". To react to taps, a layout binds the tile's button to OnClick.
class UIInventoryRequirementElement : public Component {
    DESCRIBE(UIInventoryRequirementElement, Component, m_itemCountRequired, m_itemCountRequiredBackGround, m_itemName,
             m_description, m_imageLoader, m_itemConsumedOverlay, OnClick)
public:
    static constexpr const char* kItemErrorText = "Item Error";
    static constexpr const char* kItemCounErrorText = "-1";

    std::function<void()> OnItemClicked;

    /// `item` is null if the catalogue doesn't have it.
    void Setup(const InventoryItem* item, const std::string& countText, const Color& countColour = Look::kText);
    /// Writes "x3".
    void Setup(const InventoryItem* item, int countGiven);
    /// Writes "1/3", in red if the player has too few.
    void Setup(const InventoryItem* item, int countRequired, int countHeld);
    void SetItemCountText(const std::string& text, const Color& colour);
    /// Shows whether the item has been paid.
    void SetItemConsumed(bool isConsumed);
    /// Releases the picture and removes all callbacks for taps.
    void CleanUp();

    void OnClick();

private:
    Ref<Label> m_itemCountRequired;
    OptionalRef<SceneObject> m_itemCountRequiredBackGround;
    OptionalRef<Label> m_itemName, m_description;
    Ref<UILoadedImage> m_imageLoader;
    OptionalRef<SceneObject> m_itemConsumedOverlay;
};

}  // namespace gridlane
