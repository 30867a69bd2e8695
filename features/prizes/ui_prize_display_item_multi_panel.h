// Several item prizes in the room of one.
#pragma once

#include "contracts/player/item_reward_details.h"
#include "contracts/ui/i_screen_manager.h"
#include "match/prizes/prize_utils.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IInventoryService;
class UIInventoryRequirementElement;

/// A tap on an item tells of that one, a tap beside them of all.
class UIPrizeDisplayItemMultiPanel : public UIElement {
    DESCRIBE(UIPrizeDisplayItemMultiPanel, UIElement, m_itemsDisplays, m_screenManager, m_inventoryService, OnClick,
             OnIndividualItemClickCallback)
public:
    /// The items among these, as many as it has room for.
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
