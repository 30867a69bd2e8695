#include "features/card_care/notices/ui_needed_items_popup.h"

#include "contracts/match/prize_type.h"
#include "match/prizes/event_prize_data.h"

namespace gridlane {

DESCRIBED(UINeededItemsPopup)

void UINeededItemsPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUINeededItemsPopupController>()) {
        controller->RefreshUI(*this);
    }
}

void UINeededItemsPopup::SetupRequirements(const std::vector<InventoryRequirementData>& requirements,
                                           UIInventoryRequirementDisplay::TextDisplayMethod textDisplayMethod) {
    m_requirementDisplay->Setup(requirements, textDisplayMethod);
}

void UINeededItemsPopup::SetupRequirements(const std::vector<std::shared_ptr<EventPrizeData>>& prizes) {
    std::vector<InventoryRequirementData> items;
    for (const std::shared_ptr<EventPrizeData>& prize : prizes) {
        if (prize->Type() == PrizeType::InventoryItems) {
            items.push_back({prize->Guid(), prize->IntValue()});
        }
    }
    SetupRequirements(items, UIInventoryRequirementDisplay::TextDisplayMethod::QuantityOnly);
}

}  // namespace gridlane
