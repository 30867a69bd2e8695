// Manages the leaderboards for the events' item and for the challenges' item, and loads their rows.
#pragma once

#include <set>

#include "contracts/game/freshness.h"
#include "contracts/network/i_network_request_handler.h"
#include "features/progression/item_leaderboards/item_leaderboards_data_collection.h"
#include "features/progression/item_leaderboards/item_leaderboards_screen_controller.h"

namespace gridlane {

class IFacebookSocialService;
class IFtueManager;

/// The server does the ranking. Which board is running is decided here, by the server's clock. When a request fails
/// nothing changes, and no callback is called. The manager is also the parameter of the screen, and creates a
/// controller for each visit.
class ItemLeaderboardsManager : public Object, public IUIItemLeaderboardsScreenController {
    DESCRIBE(ItemLeaderboardsManager, Object, m_dependencyInjector, m_ftueManager, m_facebookService)
public:
    using Results = std::function<void(const ItemLeaderboardEntries&)>;

    ItemLeaderboardsManager(Ref<IGenericNetworkRequestHandler> networkHandler, IDependencyInjector& injector);

    const ItemLeaderboardsDataCollection& Data() const { return m_dataCollection; }
    /// Empty when there is no board of that type.
    std::string GetActiveLeaderboardID(std::string_view leaderboardType) const;
    void SetUponLeaderboardChangeCallback(std::function<void()> callback) {
        m_uponItemLeaderboardChangeCallback = std::move(callback);
    }
    bool IsOnScreen() const { return m_screenController.has_value(); }

    void InitialSync();
    /// For a player who wants to see the boards: they wait for the answer.
    void SyncActiveLeaderboards(std::function<void()> onSyncComplete);
    // Both load a page of an active board, unless a page of that board is already being loaded.
    void RefreshTop(const std::string& leaderboardID, Results results);
    void RefreshPlayer(const std::string& leaderboardID, Results results);
    /// Call it once a second. Until the player has unlocked the modes against others, boards don't change their state.
    void TickLeaderboards();

    void RefreshUI(UIItemLeaderboardsScreen& screen) override;
    void OnHasTransitionedOut() override;

private:
    void AskAgain() { RequestBoards({.quiet = true}, nullptr); }
    void RequestBoards(RequestOptions options, std::function<void()> onSuccess);
    void SyncLeaderboard(const std::string& leaderboardID, int rankSuffix, Results results);
    void Receive(const RecordList<ItemLeaderboardDto>& boards);
    void TellOfChange();

    Use<IDependencyInjector> m_dependencyInjector;
    Use<IFtueManager> m_ftueManager;
    Use<IFacebookSocialService> m_facebookService;
    Ref<IGenericNetworkRequestHandler> m_networkHandler;

    ItemLeaderboardsDataCollection m_dataCollection;
    Freshness m_freshness{this, &ItemLeaderboardsManager::AskAgain};
    std::optional<ItemLeaderboardsScreenController> m_screenController;  // exists while the screen is shown
    std::set<std::string> m_boardsInSync;                                // boards of which a page is being loaded
    std::function<void()> m_uponItemLeaderboardChangeCallback;
    bool m_isFTUEComplete = false;
};

}  // namespace gridlane
