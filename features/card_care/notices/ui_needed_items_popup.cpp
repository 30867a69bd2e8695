/*
 * Fills a popup with a heading and a list of items. A controller, if given, does all of the
 * filling through the public setters; a prize's details are converted here instead.
 */
#include "features/card_care/notices/ui_needed_items_popup.h"

#include "contracts/player/item_reward_details.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UINeededItemsPopup)

void UINeededItemsPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    // The controller is tried first. A parameter of neither kind leaves the label and the list
    // unchanged.
    if (auto* controller = parameter.As<IUINeededItemsPopupController>()) {
        controller->RefreshUI(*this);
    } else if (const auto* reward = parameter.As<ItemRewardDetails>()) {
        SetupTopLabel(Localisation::Localise(ItemRewardDetails::kTopLabelKey));
        std::vector<InventoryRequirementData> items;
        // Each reward entry becomes one requirement in the same order, and entries with the same
        // id aren't merged.
        for (const ItemRewardDetails::Item& item : reward->items) {
            items.push_back({item.id, item.count});
        }
        SetupRequirements(items, UIInventoryRequirementDisplay::TextDisplayMethod::QuantityOnly);
    }
}

void UINeededItemsPopup::SetupRequirements(const std::vector<InventoryRequirementData>& requirements,
                                           UIInventoryRequirementDisplay::TextDisplayMethod textDisplayMethod) {
    m_requirementDisplay->Setup(requirements, textDisplayMethod);
}

}  // namespace gridlane
