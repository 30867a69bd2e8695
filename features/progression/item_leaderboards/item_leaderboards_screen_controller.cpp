/*
 * Gives each of the two panels its own controller and passes changed boards to the right one. The
 * constructor fills both panels from the manager's current boards; later changes arrive through
 * OnLeaderboardStateChange.
 */
#include "features/progression/item_leaderboards/item_leaderboards_screen_controller.h"

#include "features/progression/item_leaderboards/item_leaderboards_manager.h"
#include "foundation/dependency_injector.h"

namespace gridlane {

using Boards = ItemLeaderboardsDataCollection;

ItemLeaderboardsScreenController::ItemLeaderboardsScreenController(ItemLeaderboardsManager& manager,
                                                                   IDependencyInjector& injector,
                                                                   UIItemLeaderboardsScreen& screen) {
    auto fill = [&](UIItemLeaderboard& panel, std::string_view type) {
        auto controller = std::make_shared<ItemLeaderboardController>(manager, panel);
        // Injected before the first update, so that the controller has its services when it gets a
        // board. That board may be null, and is passed on all the same.
        injector.Inject(*controller);
        controller->UpdateLeaderboard(manager.Data().ActiveBoard(type));
        return controller;
    };
    m_eventsLeaderboardController = fill(screen.EventsLeaderboard(), Boards::kEventsLeaderboardIdentifier);
    m_challengesLeaderboardController = fill(screen.ChallengesLeaderboard(), Boards::kChallengesLeaderboardIdentifier);
}

void ItemLeaderboardsScreenController::OnLeaderboardStateChange(std::shared_ptr<ItemLeaderboardData> board,
                                                                std::string_view leaderboardType) {
    // Whatever isn't the events' type goes to the challenges' panel, so callers must pass one of
    // the two known types.
    bool isOfEvents = leaderboardType == Boards::kEventsLeaderboardIdentifier;
    (isOfEvents ? m_eventsLeaderboardController : m_challengesLeaderboardController)
        ->UpdateLeaderboard(std::move(board));
}

}  // namespace gridlane
