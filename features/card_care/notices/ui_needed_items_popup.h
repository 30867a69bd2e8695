// Lists the items that the player needs for something, or gets for it.
#pragma once

#include "engine/ui/label.h"
#include "player/inventory/inventory_item.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_controllers.h"
#include "ui/items/ui_inventory_requirement_display.h"

namespace gridlane {

class UINeededItemsPopup;

class IUINeededItemsPopupController : public IUIGenericPopupController<UINeededItemsPopup> {};

/// Opened with the controller above, or with the ItemRewardDetails of a prize.
class UINeededItemsPopup : public PopupBase {
    DESCRIBE(UINeededItemsPopup, PopupBase, m_neededLabel, m_requirementDisplay)
public:
    void SetupTopLabel(const std::string& text) { m_neededLabel->SetText(text); }
    void SetupRequirements(const std::vector<InventoryRequirementData>& requirements,
                           UIInventoryRequirementDisplay::TextDisplayMethod textDisplayMethod);
    UIInventoryRequirementDisplay& InventoryDisplay() const { return *m_requirementDisplay; }

    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<Label> m_neededLabel;
    Ref<UIInventoryRequirementDisplay> m_requirementDisplay;
};

}  // namespace gridlane
