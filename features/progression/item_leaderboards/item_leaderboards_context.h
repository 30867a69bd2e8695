// Starts the item leaderboards when the player's state has arrived, and opens their screen on request.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/progression/i_item_leaderboards_service.h"
#include "features/progression/item_leaderboards/item_leaderboard_mock_data_handler.h"
#include "features/progression/item_leaderboards/item_leaderboards_manager.h"

namespace gridlane {

class ItemLeaderboardsContext : public Component, public IGamePart, public IItemLeaderboardsService {
    DESCRIBE(ItemLeaderboardsContext, Component, m_useMockDataHandler, m_debugConfig, m_networkHandler,
             m_dependencyInjector, m_screenManager)
public:
    /// For developers: from the next Initialise on, test boards replace those of the server.
    bool m_useMockDataHandler = false;
    DebugItemLeaderboardConfig m_debugConfig;

    void Initialise();
    void OnBootSynced(const GameSyncResponseDto&) override { Initialise(); }

    std::string GetActiveEventItemLeaderboardID() const override;
    std::string GetActiveChallengesItemLeaderboardID() const override;
    void RegisterForItemLeaderboardChangeCallback(std::function<void()> callbackUponChange) override;

private:
    Routine Tick();
    void OnItemLeaderboardScreenRequest();

    Use<IGenericNetworkRequestHandler> m_networkHandler;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IScreenManager> m_screenManager;

    std::shared_ptr<ItemLeaderboardMockDataHandler> m_mockDataHandler;
    std::shared_ptr<ItemLeaderboardsManager> m_manager;
    RouterSubscription m_subscription;
};

}  // namespace gridlane
