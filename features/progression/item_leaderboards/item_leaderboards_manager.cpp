/*
 * Asks the server for the boards and for pages of their rows, stores the answers in the data
 * collection, and passes changes on to the screen and to the registered callback. Boards change in
 * two ways: through an answer, in Receive, and through the clock, in TickLeaderboards. Rows are
 * loaded on request, with m_boardsInSync holding back a second request for the same board. The
 * screen controller lives from RefreshUI until the screen has gone, so changes of boards check for
 * it first.
 */
#include "features/progression/item_leaderboards/item_leaderboards_manager.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/player/i_facebook_social_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "foundation/dependency_injector.h"
#include "network/requests/progression_requests.h"

namespace gridlane {

DESCRIBED(ItemLeaderboardsManager)

using Boards = ItemLeaderboardsDataCollection;

ItemLeaderboardsManager::ItemLeaderboardsManager(Ref<IGenericNetworkRequestHandler> networkHandler,
                                                 IDependencyInjector& injector)
    : m_networkHandler(networkHandler) {
    injector.Inject(*this);
    // The collection has services of its own, among them the clock without which no board can be
    // read, so it is injected separately.
    injector.Inject(m_dataCollection);
}

std::string ItemLeaderboardsManager::GetActiveLeaderboardID(std::string_view leaderboardType) const {
    Boards::Board board = m_dataCollection.ActiveBoard(leaderboardType);
    return board ? board->ID() : "";
}

// ---- Which boards there are

void ItemLeaderboardsManager::InitialSync() {
    RequestBoards({.quiet = true}, nullptr);
}

void ItemLeaderboardsManager::SyncActiveLeaderboards(std::function<void()> onSyncComplete) {
    RequestBoards({}, std::move(onSyncComplete));
}

void ItemLeaderboardsManager::RequestBoards(RequestOptions options, std::function<void()> onSuccess) {
    auto succeed = [this, onSuccess](const std::shared_ptr<ItemLeaderboardSyncResponseDto>& answer) {
        m_freshness.Answered();
        // A null answer counts as an empty list. The boards are stored before onSuccess runs, so
        // the caller already finds the new ones.
        Receive(answer ? *answer->leaderboards : RecordList<ItemLeaderboardDto>());
        if (onSuccess) {
            onSuccess();
        }
    };
    m_freshness.Asked();
    m_networkHandler->Send(ItemLeaderboardsRequest{}, WhileAlive(this, succeed), nullptr, options);
}

void ItemLeaderboardsManager::Receive(const RecordList<ItemLeaderboardDto>& boards) {
    constexpr std::string_view kTypes[] = {Boards::kEventsLeaderboardIdentifier,
                                           Boards::kChallengesLeaderboardIdentifier};
    // Taken before the refresh, to compare with afterwards. If the events' board goes from A to B
    // while the challenges' board stays C, just the events' panel is updated.
    const std::string shown[] = {GetActiveLeaderboardID(kTypes[0]), GetActiveLeaderboardID(kTypes[1])};
    m_dataCollection.Refresh(boards);
    // Must come before the panels are updated: a mark left from an earlier request would make
    // SyncLeaderboard ignore a new one for that board.
    m_boardsInSync.clear();
    for (size_t index = 0; m_screenController && index < std::size(kTypes); ++index) {
        if (GetActiveLeaderboardID(kTypes[index]) != shown[index]) {
            m_screenController->OnLeaderboardStateChange(m_dataCollection.ActiveBoard(kTypes[index]), kTypes[index]);
        }
    }
    // Called after every answer, even if the boards are the same, so the listener has to find out
    // for itself what is new.
    TellOfChange();
}

void ItemLeaderboardsManager::TickLeaderboards() {
    // Asks at each tick until the modes are unlocked, and calls the callback each time. The tick
    // that finds them unlocked goes straight on to the boards; later ones no longer ask.
    if (!m_isFTUEComplete) {
        m_isFTUEComplete = m_ftueManager->IsMultiplayerUnlocked();
        TellOfChange();
    }
    if (!m_isFTUEComplete) {
        return;
    }
    for (const std::string& type : m_dataCollection.TickBoards()) {
        if (m_screenController) {
            m_screenController->OnLeaderboardStateChange(m_dataCollection.ActiveBoard(type), type);
        }
        TellOfChange();
    }
}

void ItemLeaderboardsManager::TellOfChange() {
    if (m_uponItemLeaderboardChangeCallback) {
        m_uponItemLeaderboardChangeCallback();
    }
}

// ---- Their rows

void ItemLeaderboardsManager::RefreshTop(const std::string& leaderboardID, Results results) {
    SyncLeaderboard(leaderboardID, ItemLeaderboardPageRequest::kTop, std::move(results));
}

void ItemLeaderboardsManager::RefreshPlayer(const std::string& leaderboardID, Results results) {
    SyncLeaderboard(leaderboardID, ItemLeaderboardPageRequest::kAroundPlayer, std::move(results));
}

void ItemLeaderboardsManager::SyncLeaderboard(const std::string& leaderboardID, int rankSuffix, Results results) {
    bool isActive = leaderboardID == GetActiveLeaderboardID(Boards::kEventsLeaderboardIdentifier) ||
                    leaderboardID == GetActiveLeaderboardID(Boards::kChallengesLeaderboardIdentifier);
    // The request is dropped without a word: results is not called.
    if (!isActive || m_boardsInSync.contains(leaderboardID)) {
        return;
    }
    // Runs on success and on failure, or the board could not be loaded again. On success it runs
    // before results, which may therefore ask for another page of the same board.
    auto end = [this, leaderboardID] { m_boardsInSync.erase(leaderboardID); };
    auto succeed = [this, end, results](const std::shared_ptr<ItemLeaderboardUpdateResponseDto>& page) {
        end();
        if (page) {
            results(m_dataCollection.Refresh(*page));
        }
    };
    // Marked before sending, so that even an answer that came during Send would find the mark and
    // remove it.
    m_boardsInSync.insert(leaderboardID);
    m_networkHandler->Send(ItemLeaderboardPageRequest{leaderboardID, rankSuffix}, WhileAlive(this, succeed),
                           WhileAlive(this, end));
}

// ---- The screen

void ItemLeaderboardsManager::RefreshUI(UIItemLeaderboardsScreen& screen) {
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::TopBar_ShowBackButton, true);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    // A repeated call during the same visit keeps the controller with its panels, and the opening
    // is reported once.
    if (!m_screenController) {
        Route(AnalyticsEventCode::Generic_Event, "ItemLeaderboard.Opened");
        m_screenController.emplace(*this, *m_dependencyInjector, screen);
    }
}

void ItemLeaderboardsManager::OnHasTransitionedOut() {
    m_screenController.reset();
    m_facebookService->ClearFacebookProfilePicCache();
}

}  // namespace gridlane
