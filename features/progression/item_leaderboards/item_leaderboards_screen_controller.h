// One visit to the item leaderboards. Each of the two panels has a controller.
#pragma once

#include "features/progression/item_leaderboards/item_leaderboard_controller.h"
#include "features/progression/item_leaderboards/ui_item_leaderboards_screen.h"

namespace gridlane {

class IDependencyInjector;

class ItemLeaderboardsScreenController {
public:
    /// Both panels start to load the rows around the player.
    ItemLeaderboardsScreenController(ItemLeaderboardsManager& manager, IDependencyInjector& injector,
                                     UIItemLeaderboardsScreen& screen);

    /// `board` is null when no board of that type is left.
    void OnLeaderboardStateChange(std::shared_ptr<ItemLeaderboardData> board, std::string_view leaderboardType);

private:
    std::shared_ptr<ItemLeaderboardController> m_eventsLeaderboardController, m_challengesLeaderboardController;
};

}  // namespace gridlane
