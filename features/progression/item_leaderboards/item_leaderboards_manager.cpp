#include "features/progression/item_leaderboards/item_leaderboards_manager.h"

#include "contracts/accounts/i_social_service.h"
#include "contracts/analytics/plain_analytic.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/player/i_facebook_social_service.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/accounts/game_utils.h"
#include "features/progression/item_leaderboards/item_leaderboard_controller.h"
#include "foundation/dependency_injector.h"
#include "match/events/event_opponent_data.h"
#include "network/requests/progression_requests.h"
#include "platform/languages/localisation.h"
#include "player/inventory/inventory_item.h"

namespace gridlane {

DESCRIBED(ItemLeaderboardsManager)

std::string ItemLeaderboardsManager::GetActiveLeaderboardID(std::string_view leaderboardType) const {
    auto boards = std::ranges::find(m_subData, leaderboardType, &ItemLeaderboardSubTypeDataCollection::Type);
    return boards != m_subData.end() && boards->ActiveBoard() ? boards->ActiveBoard()->ID() : "";
}

// ---- Which boards there are

void ItemLeaderboardsManager::InitialSync() {
    if (!m_isSyncInProgress) {
        m_isSyncInProgress = RequestBoards({.quiet = true}, nullptr);
    }
}

void ItemLeaderboardsManager::SyncActiveLeaderboards(std::function<void()> onSyncComplete) {
    if (!std::exchange(m_isSyncInProgress, false)) {
        RequestBoards({}, std::move(onSyncComplete));
    }
}

bool ItemLeaderboardsManager::RequestBoards(RequestOptions options, std::function<void()> onSuccess) {
    auto succeed = [this, onSuccess](const std::shared_ptr<ItemLeaderboardSyncResponseDto>& answer) {
        m_isSyncInProgress = false;
        ReceiveBoards(answer.get());
        if (onSuccess) {
            onSuccess();
        }
    };
    return m_networkHandler->Send(ItemLeaderboardsRequest{}, WhileAlive(this, succeed),
                                  WhileAlive(this, [this] { m_isSyncInProgress = false; }), options);
}

std::shared_ptr<ItemLeaderboardData> ItemLeaderboardsManager::ReadBoard(const ItemLeaderboardDto* record) const {
    try {
        return record ? std::make_shared<ItemLeaderboardData>(*record, m_serverDateTimeService->GetServerDateTime())
                      : nullptr;
    } catch (const FormatError&) {
        return nullptr;
    }
}

void ItemLeaderboardsManager::ReceiveBoards(const ItemLeaderboardSyncResponseDto* answer) {
    std::vector<std::shared_ptr<ItemLeaderboardData>> boards;
    for (const std::shared_ptr<ItemLeaderboardDto>& record :
         answer ? *answer->leaderboards : RecordList<ItemLeaderboardDto>()) {
        if (std::shared_ptr<ItemLeaderboardData> board = ReadBoard(record.get())) {
            boards.push_back(board);
        }
    }
    for (ItemLeaderboardSubTypeDataCollection& ofType : m_subData) {
        ofType.Refresh(boards);
    }
    m_boardsInSync.clear();
    TellOfChange();
}

void ItemLeaderboardsManager::TickLeaderboards() {
    if (!m_isFTUEComplete) {
        m_isFTUEComplete = m_ftueManager->IsMultiplayerUnlocked();
        TellOfChange();
    }
    for (size_t type = 0; m_isFTUEComplete && type < m_subData.size(); ++type) {
        if (m_subData[type].TickBoards(m_serverDateTimeService->GetServerDateTime())) {
            if (IsOnScreen()) {
                m_panels[type]->UpdateLeaderboard(m_subData[type].ActiveBoard());
            }
            TellOfChange();
        }
    }
}

void ItemLeaderboardsManager::TellOfChange() {
    if (m_uponItemLeaderboardChangeCallback) {
        m_uponItemLeaderboardChangeCallback();
    }
}

// ---- Their rows

void ItemLeaderboardsManager::SyncLeaderboard(const std::string& leaderboardID, int rankSuffix, Results results) {
    bool isActive = leaderboardID == GetActiveLeaderboardID(kEventsLeaderboardIdentifier) ||
                    leaderboardID == GetActiveLeaderboardID(kChallengesLeaderboardIdentifier);
    if (!isActive || m_boardsInSync.contains(leaderboardID)) {
        return;
    }
    auto end = [this, leaderboardID] { m_boardsInSync.erase(leaderboardID); };
    auto succeed = [this, end, results](const std::shared_ptr<ItemLeaderboardUpdateResponseDto>& page) {
        end();
        if (page) {
            ReceivePage(*page, results);
        }
    };
    if (m_networkHandler->Send(ItemLeaderboardPageRequest{leaderboardID, rankSuffix}, WhileAlive(this, succeed),
                               WhileAlive(this, end))) {
        m_boardsInSync.insert(leaderboardID);
    }
}

void ItemLeaderboardsManager::ReceivePage(const ItemLeaderboardUpdateResponseDto& page, const Results& results) {
    ItemLeaderboardEntries entries = ReadEntries(page);
    if (std::shared_ptr<ItemLeaderboardData> board = ReadBoard(page.leaderboard.get())) {
        ReportPage(*board, entries, page.currentPosition);
        if (page.currentPosition == ItemLeaderboardEntryData::kNoRank || entries.empty()) {
            entries.push_back({.name = LocalDisplayName(), .isPlayer = true});
        }
        if (auto boards = std::ranges::find(m_subData, board->Type(), &ItemLeaderboardSubTypeDataCollection::Type);
            boards != m_subData.end()) {
            boards->Entries = entries;
        }
    }
    results(entries);
}

ItemLeaderboardEntries ItemLeaderboardsManager::ReadEntries(const ItemLeaderboardUpdateResponseDto& page) const {
    ItemLeaderboardEntries entries;
    for (const std::shared_ptr<ItemLeaderboardEntryDto>& row : *page.entries) {
        if (!row) {
            continue;
        }
        ItemLeaderboardEntryData entry{
            *row->socialId,        *row->socialName, row->rank, row->score, row->rank == page.currentPosition,
            row->corvexId->empty()};
        try {
            if (entry.name.empty()) {
                entry.name =
                    entry.isPlayer ? LocalDisplayName() : EventOpponentData::DisplayName("", GUID(*row->corvexId));
            }
            entries.push_back(std::move(entry));
        } catch (const FormatError&) {
            // A row with neither a name nor an id is left out.
        }
    }
    return entries;
}

std::string ItemLeaderboardsManager::LocalDisplayName() const {
    std::string name = GameUtils::GetUserDisplayName(*m_socialService, *m_playerService);
    return name.empty() ? Localisation::Localise("CHALLENGE_PLAYER") : name;
}

void ItemLeaderboardsManager::ReportPage(const ItemLeaderboardData& board, const ItemLeaderboardEntries& entries,
                                         int playerRank) const {
    auto own = std::ranges::find(entries.rbegin(), entries.rend(), true, &ItemLeaderboardEntryData::isPlayer);
    std::shared_ptr<VirtualItem> held = m_inventoryService->GetItem(board.InventoryItemID());
    Route(AnalyticsEventCode::Generic_Event,
          std::make_shared<PlainAnalytic>(
              "ItemLeaderboard.Refreshed",
              GenericAnalyticDataPackage{{"PlayerRank", std::to_string(playerRank)},
                                         {"ItemCount", std::to_string(own == entries.rend() ? -1 : own->score)},
                                         {"Challenge/Events", board.Type()},
                                         {"AnalyticName", board.AnalyticsName()},
                                         {"ItemGUID", board.InventoryItemID().ToString()},
                                         {"ClientItemCount", std::to_string(held ? held->ItemCount() : 0)}}));
}

// ---- The screen

void ItemLeaderboardsManager::RefreshUI(UIItemLeaderboardsScreen& screen) {
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::TopBar_ShowBackButton, true);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    if (IsOnScreen()) {
        return;
    }
    Route(AnalyticsEventCode::Generic_Event, "ItemLeaderboard.Opened");
    for (UIItemLeaderboard* panel : {&screen.EventsLeaderboard(), &screen.ChallengesLeaderboard()}) {
        auto controller = std::make_shared<ItemLeaderboardController>(*this, *panel);
        m_dependencyInjector->Inject(*controller);
        controller->UpdateLeaderboard(m_subData[m_panels.size()].ActiveBoard());
        m_panels.push_back(controller);
    }
}

void ItemLeaderboardsManager::OnHasTransitionedOut() {
    m_panels.clear();
    m_facebookService->ClearFacebookProfilePicCache();
}

}  // namespace gridlane
