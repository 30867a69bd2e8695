// Keeps the leaderboard of the events' item and that of the challenges' item, and fetches their rows.
#pragma once

#include <set>

#include "contracts/network/i_network_request_handler.h"
#include "features/progression/item_leaderboards/item_leaderboards_data_collection.h"
#include "features/progression/item_leaderboards/item_leaderboards_screen_controller.h"

namespace gridlane {

class IFacebookSocialService;
class IFtueManager;

/// The server ranks; this decides by the server's clock which board is on. A failed request changes nothing and calls
/// nobody. It is also the parameter of the screen, for which it makes a controller at each visit.
class ItemLeaderboardsManager : public Object, public IUIItemLeaderboardsScreenController {
    DESCRIBE(ItemLeaderboardsManager, Object, m_dependencyInjector, m_ftueManager, m_facebookService)
public:
    using Results = std::function<void(const ItemLeaderboardEntries&)>;

    ItemLeaderboardsManager(Ref<IGenericNetworkRequestHandler> networkHandler, IDependencyInjector& injector);

    const ItemLeaderboardsDataCollection& Data() const { return m_dataCollection; }
    /// Empty when there is none.
    std::string GetActiveLeaderboardID(std::string_view leaderboardType) const;
    void SetUponLeaderboardChangeCallback(std::function<void()> callback) {
        m_uponItemLeaderboardChangeCallback = std::move(callback);
    }
    bool IsOnScreen() const { return m_screenController.has_value(); }

    void InitialSync();
    /// Does nothing when it is called for the first time during the initial sync, which brings the same.
    void SyncActiveLeaderboards(std::function<void()> onSyncComplete);
    // A page of an active board, unless one of it is on its way.
    void RefreshTop(const std::string& leaderboardID, Results results);
    void RefreshPlayer(const std::string& leaderboardID, Results results);
    /// Once a second. Boards stand still until the modes against others are unlocked.
    void TickLeaderboards();

    void RefreshUI(UIItemLeaderboardsScreen& screen) override;
    void OnHasTransitionedOut() override;

private:
    bool RequestBoards(RequestOptions options, std::function<void()> onSuccess);
    void SyncLeaderboard(const std::string& leaderboardID, int rankSuffix, Results results);
    void TellOfChange();

    Use<IDependencyInjector> m_dependencyInjector;
    Use<IFtueManager> m_ftueManager;
    Use<IFacebookSocialService> m_facebookService;
    Ref<IGenericNetworkRequestHandler> m_networkHandler;

    ItemLeaderboardsDataCollection m_dataCollection;
    std::optional<ItemLeaderboardsScreenController> m_screenController;  // while the screen is shown
    std::set<std::string> m_boardsInSync;                                // of which a page is on its way
    std::function<void()> m_uponItemLeaderboardChangeCallback;
    bool m_isSyncInProgress = false;
    bool m_isFTUEComplete = false;
};

}  // namespace gridlane
