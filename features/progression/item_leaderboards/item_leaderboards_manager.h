// Keeps the leaderboard of the events' item and that of the challenges' item, and fetches their rows.
#pragma once

#include <set>

#include "contracts/network/i_network_request_handler.h"
#include "engine/core/describe.h"
#include "features/progression/item_leaderboards/item_leaderboard_sub_type_data_collection.h"
#include "features/progression/item_leaderboards/ui_item_leaderboards_screen.h"
#include "network/records/progression_records.h"

namespace gridlane {

class IDependencyInjector;
class IFacebookSocialService;
class IFtueManager;
class IInventoryService;
class IPlayerService;
class IServerDateTimeService;
class ISocialService;
class ItemLeaderboardController;

/// The server ranks; this decides by the server's clock which board is on. A failed request changes nothing and calls
/// nobody. It is also the parameter of the screen, whose panels get their controllers from it for each visit.
class ItemLeaderboardsManager : public Object, public IUIItemLeaderboardsScreenController {
    DESCRIBE(ItemLeaderboardsManager, Object, m_dependencyInjector, m_serverDateTimeService, m_inventoryService,
             m_ftueManager, m_facebookService, m_socialService, m_playerService)
public:
    static constexpr const char* kEventsLeaderboardIdentifier = "event";
    static constexpr const char* kChallengesLeaderboardIdentifier = "ladder";
    using Results = std::function<void(const ItemLeaderboardEntries&)>;

    explicit ItemLeaderboardsManager(Ref<IGenericNetworkRequestHandler> networkHandler)
        : m_networkHandler(networkHandler) {}

    /// Empty when there is none.
    std::string GetActiveLeaderboardID(std::string_view leaderboardType) const;
    void SetUponLeaderboardChangeCallback(std::function<void()> callback) {
        m_uponItemLeaderboardChangeCallback = std::move(callback);
    }
    bool IsOnScreen() const { return !m_panels.empty(); }

    void InitialSync();
    /// Dropped while the initial one is under way, but only once.
    void SyncActiveLeaderboards(std::function<void()> onSyncComplete);
    /// A page of an active board, unless one of it is on its way: see ItemLeaderboardPageRequest.
    void SyncLeaderboard(const std::string& leaderboardID, int rankSuffix, Results results);
    /// Once a second. Boards stand still until the modes against others are unlocked.
    void TickLeaderboards();

    void RefreshUI(UIItemLeaderboardsScreen& screen) override;
    void OnHasTransitionedOut() override;

private:
    bool RequestBoards(RequestOptions options, std::function<void()> onSuccess);
    void ReceiveBoards(const ItemLeaderboardSyncResponseDto* answer);
    void ReceivePage(const ItemLeaderboardUpdateResponseDto& page, const Results& results);
    /// Null for one that is missing or malformed.
    std::shared_ptr<ItemLeaderboardData> ReadBoard(const ItemLeaderboardDto* record) const;
    ItemLeaderboardEntries ReadEntries(const ItemLeaderboardUpdateResponseDto& page) const;
    void ReportPage(const ItemLeaderboardData& board, const ItemLeaderboardEntries& entries, int playerRank) const;
    std::string LocalDisplayName() const;
    void TellOfChange();

    Use<IDependencyInjector> m_dependencyInjector;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IInventoryService> m_inventoryService;
    Use<IFtueManager> m_ftueManager;
    Use<IFacebookSocialService> m_facebookService;
    Use<ISocialService> m_socialService;
    Use<IPlayerService> m_playerService;
    Ref<IGenericNetworkRequestHandler> m_networkHandler;

    std::array<ItemLeaderboardSubTypeDataCollection, 2> m_subData{
        ItemLeaderboardSubTypeDataCollection(kEventsLeaderboardIdentifier),
        ItemLeaderboardSubTypeDataCollection(kChallengesLeaderboardIdentifier)};
    std::vector<std::shared_ptr<ItemLeaderboardController>> m_panels;  // in the same order; none without the screen
    std::set<std::string> m_boardsInSync;                              // of which a page is on its way
    std::function<void()> m_uponItemLeaderboardChangeCallback;
    bool m_isSyncInProgress = false;
    bool m_isFTUEComplete = false;
};

}  // namespace gridlane
