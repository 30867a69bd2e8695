// Fills the panel of one leaderboard, either with the rows around the player or with those at the top.
#pragma once

#include "features/card_care/notices/ui_needed_items_popup.h"
#include "features/progression/item_leaderboards/ui_item_leaderboard.h"

namespace gridlane {

class IInventoryService;
class IServerDateTimeService;
class ItemLeaderboardsManager;

/// Also fills the popup about the item by which the board ranks.
class ItemLeaderboardController : public Object,
                                  public IUIItemLeaderboardController,
                                  public IUINeededItemsPopupController {
    DESCRIBE(ItemLeaderboardController, Object, m_screenManager, m_inventoryService, m_serverDateTimeService)
public:
    ItemLeaderboardController(ItemLeaderboardsManager& manager, UIItemLeaderboard& panel);

    /// `board` is null when there is none.
    void UpdateLeaderboard(std::shared_ptr<ItemLeaderboardData> board);

    void OnUpdate() override;
    void OnMeButtonClick() override;
    void OnTopButtonClick() override;
    void OnRefreshButtonClick() override;
    void RefreshUI(UINeededItemsPopup& popup) override;

private:
    ItemLeaderboardData::RunState State() const;
    void OnItemClick();

    Use<IScreenManager> m_screenManager;
    Use<IInventoryService> m_inventoryService;
    Use<IServerDateTimeService> m_serverDateTimeService;

    Ref<ItemLeaderboardsManager> m_dataProvider;
    Ref<UIItemLeaderboard> m_itemLeaderboard;
    std::shared_ptr<ItemLeaderboardData> m_leaderboardData;
    bool m_isPlayerFocussed = true;
};

}  // namespace gridlane
