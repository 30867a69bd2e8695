// An inventory item as a prize or a price: its picture, its name and how many.
#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"

namespace gridlane {

class InventoryItem;
class UILoadedImage;

/// The template "ItemTile", as large as "CardGrid". A layout that takes taps binds its button to OnClick.
class UIInventoryRequirementElement : public Component {
    DESCRIBE(UIInventoryRequirementElement, Component, m_itemCountRequired, m_itemCountRequiredBackGround, m_itemName,
             m_description, m_imageLoader, m_itemConsumedOverlay, OnClick)
public:
    static constexpr const char* kItemErrorText = "Item Error";
    static constexpr const char* kItemCounErrorText = "-1";

    std::function<void()> OnItemClicked;

    /// The item is null when the catalogue lacks it.
    void Setup(const InventoryItem* item, const std::string& countText, const Color& countColour = Look::kText);
    /// "x3"
    void Setup(const InventoryItem* item, int countGiven);
    /// "1/3", red while the player holds too few.
    void Setup(const InventoryItem* item, int countRequired, int countHeld);
    void SetItemCountText(const std::string& text, const Color& colour);
    /// It has been paid.
    void SetItemConsumed(bool isConsumed);
    /// Lets go of the picture and of whoever hears of taps.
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
