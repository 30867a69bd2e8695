/*
 * Resets a leaderboard's panel for a new board and passes frame updates to its controller. Setup
 * removes the item and the rows, so both have to be set after it.
 */
#include "features/progression/item_leaderboards/ui_item_leaderboard.h"

namespace gridlane {

DESCRIBED(UIItemLeaderboard)

void UIItemLeaderboard::Setup(IUIItemLeaderboardController& controller, const std::string& title,
                              ItemLeaderboardData::RunState state) {
    using enum ItemLeaderboardData::RunState;
    m_controller = controller;
    m_titleText->SetText(title);
    m_inventoryElement->CleanUp();
    m_inventoryElement->Owner().SetActive(false);
    m_grid->ShowRows({}, true);
    for (const Ref<Button>& button : {m_meButton, m_topButton, m_refreshButton}) {
        button->SetInteractable(state == Running);
    }
    // At most one overlay is shown: Pending covers the list, Running nothing, and the remaining
    // states the whole panel.
    m_comingSoonGridOverlay->SetActive(state == Pending);
    m_comingSoonOverlay->SetActive(state != Pending && state != Running);
}

void UIItemLeaderboard::SetItem(const InventoryItem* item, std::function<void()> onClick) {
    m_inventoryElement->Owner().SetActive(true);
    m_inventoryElement->Setup(item, "");
    m_inventoryElement->OnItemClicked = std::move(onClick);
}

void UIItemLeaderboard::UpdateCallback() {
    // There is no controller until Setup has been called.
    if (m_controller) {
        m_controller->OnUpdate();
    }
}

}  // namespace gridlane
