// Several items as one prize, in the space of a single one.
#pragma once

#include "contracts/player/item_reward_details.h"
#include "contracts/ui/i_screen_manager.h"
#include "match/prizes/prize_utils.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IInventoryService;
class UIInventoryRequirementElement;

/// A tap on an item opens that item's details, a tap beside the items opens those of all.
class UIPrizeDisplayItemMultiPanel : public UIElement {
    DESCRIBE(UIPrizeDisplayItemMultiPanel, UIElement, m_itemsDisplays, m_screenManager, m_inventoryService, OnClick,
             OnIndividualItemClickCallback)
public:
    /// Shows the items among these prizes, as many as there is room for.
    void Setup(const EventPrizes& prizes);
    void ResetPanels();
    void CleanUp() { ResetPanels(); }

    void OnClick();
    void OnIndividualItemClickCallback(int slot);

private:
    std::vector<Ref<UIInventoryRequirementElement>> m_itemsDisplays;
    Use<IScreenManager> m_screenManager;
    Use<IInventoryService> m_inventoryService;
    ItemRewardDetails m_itemPrizes;
};

}  // namespace gridlane
