// One visit to the item leaderboards: a controller for each of the two panels.
#pragma once

#include "features/progression/item_leaderboards/item_leaderboard_controller.h"
#include "features/progression/item_leaderboards/ui_item_leaderboards_screen.h"

namespace gridlane {

class IDependencyInjector;

class ItemLeaderboardsScreenController {
public:
    /// The panels ask for the rows around the player at once.
    ItemLeaderboardsScreenController(ItemLeaderboardsManager& manager, IDependencyInjector& injector,
                                     UIItemLeaderboardsScreen& screen);

    /// Null when no board of that type is left.
    void OnLeaderboardStateChange(std::shared_ptr<ItemLeaderboardData> board, std::string_view leaderboardType);

private:
    std::shared_ptr<ItemLeaderboardController> m_eventsLeaderboardController, m_challengesLeaderboardController;
};

}  // namespace gridlane
