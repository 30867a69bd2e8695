// Shows how many of an item the player has, and how many they may have at most.
#pragma once

#include "engine/scene/transform.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IInventoryService;
class UILoadedImage;

class UIInventoryItemStock : public UIElement {
    DESCRIBE(UIInventoryItemStock, UIElement, m_inventoryItemNumeratorText, m_inventoryItemDenominatorText,
             m_inventoryItemNameText, m_inventoryItemIconImage, m_capacityBar, m_fillSpeed, m_inventoryService)
public:
    /// The bar moves smoothly to the new amount. It stays empty for an item without a limit.
    void Setup(const GUID& item);

protected:
    void UpdateCallback() override;

private:
    Ref<Label> m_inventoryItemNumeratorText, m_inventoryItemDenominatorText, m_inventoryItemNameText;
    Ref<UILoadedImage> m_inventoryItemIconImage;
    Ref<RectTransform> m_capacityBar;
    float m_fillSpeed = 2;  // in whole bars per second
    Use<IInventoryService> m_inventoryService;

    float m_fillAmount = 0;
    float m_targetFillAmount = 0;
};

}  // namespace gridlane
