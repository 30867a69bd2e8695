// A row of the inventory items that something costs or gives.
#pragma once

#include "engine/assets/object_template.h"
#include "player/inventory/inventory_item.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IInventoryService;
class UIInventoryRequirementElement;

class UIInventoryRequirementDisplay : public UIElement {
    DESCRIBE(UIInventoryRequirementDisplay, UIElement, m_elementTemplate, m_inventoryService)
public:
    /// Nothing; the quantity, "x3"; or the owned and the needed number, "1/3".
    enum class TextDisplayMethod { None, QuantityOnly, Fraction };

    struct Options {
        std::function<void()> onItemClicked{};
        bool hasBeenConsumed{};
    };

    /// The tiles exist when this returns.
    void Setup(const std::vector<InventoryRequirementData>& requirements, TextDisplayMethod textDisplayMethod) {
        Setup(requirements, textDisplayMethod, {});
    }
    void Setup(const std::vector<InventoryRequirementData>& requirements, TextDisplayMethod textDisplayMethod,
               const Options& options);

private:
    std::shared_ptr<ObjectTemplate> m_elementTemplate;
    Use<IInventoryService> m_inventoryService;

    std::vector<Ref<UIInventoryRequirementElement>> m_elements;
};

}  // namespace gridlane
