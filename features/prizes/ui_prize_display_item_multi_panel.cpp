/*
 * Fills a set of item displays from the inventory items among several prizes. ResetPanels empties
 * the list and hides the displays, then Setup fills both in step, so slot n shows entry n of
 * m_itemPrizes, and a tap passes one entry or the whole list to the popup.
 */
#include "features/prizes/ui_prize_display_item_multi_panel.h"

#include "contracts/player/i_inventory_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/card_care/notices/ui_needed_items_popup.h"
#include "ui/items/ui_inventory_requirement_element.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIPrizeDisplayItemMultiPanel)

void UIPrizeDisplayItemMultiPanel::Setup(const EventPrizes& prizes) {
    ResetPanels();
    std::vector<ItemRewardDetails::Item>& shown = m_itemPrizes.items;
    for (const std::shared_ptr<EventPrizeData>& prize : prizes) {
        if (prize->Type() == PrizeType::InventoryItems && shown.size() < m_itemsDisplays.size()) {
            // The number of items shown so far is also the next free slot. With two displays, cash
            // followed by items A, B and C puts A in slot 0 and B in slot 1, and C is left out.
            UIInventoryRequirementElement& slot = *m_itemsDisplays[shown.size()];
            slot.Owner().SetActive(true);
            slot.Setup(m_inventoryService->GetItemDefinition(prize->Guid()).get(), prize->IntValue());
            shown.push_back({prize->Guid(), prize->IntValue()});
        }
    }
}

void UIPrizeDisplayItemMultiPanel::ResetPanels() {
    UIUtils::SetGameObjectsActive(m_itemsDisplays, false);
    m_itemPrizes = {};
}

void UIPrizeDisplayItemMultiPanel::OnClick() {
    m_screenManager->Open<UINeededItemsPopup>(Param::Of(m_itemPrizes));
}

void UIPrizeDisplayItemMultiPanel::OnIndividualItemClickCallback(int slot) {
    // A slot without an item, such as 1 when one item is shown, makes at() throw
    // std::out_of_range.
    ItemRewardDetails item{{m_itemPrizes.items.at(static_cast<size_t>(slot))}};
    m_screenManager->Open<UINeededItemsPopup>(Param::Of(item));
}

}  // namespace gridlane
