/*
 * Turns server records into boards and rows, and keeps them in two sets, one for each type of
 * board. A list of boards is read record by record and then handed to both sets. A page of rows is
 * read, reported to analytics, given a row for the player if need be, and stored with the set of
 * its board's type. The server's clock is used both to read the boards and to tick them.
 */
#include "features/progression/item_leaderboards/item_leaderboards_data_collection.h"

#include "contracts/accounts/i_social_service.h"
#include "contracts/analytics/plain_analytic.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_service.h"
#include "features/accounts/game_utils.h"
#include "foundation/events/event_router.h"
#include "match/events/event_opponent_data.h"
#include "platform/languages/localisation.h"
#include "player/inventory/inventory_item.h"

namespace gridlane {

DESCRIBED(ItemLeaderboardsDataCollection)

namespace {

/// Null when there are no boards of that type in the game.
auto* OfType(auto& subData, std::string_view type) {
    auto found = std::ranges::find(subData, type, &ItemLeaderboardSubTypeDataCollection::Type);
    return found == subData.end() ? nullptr : &*found;
}

// ItemCount is the player's score on the page, ClientItemCount what the inventory holds. With 40
// on the board and 45 in the inventory, the event carries "40" and "45".
class ItemLeaderboardRefreshedAnalytic : public PlainAnalytic {
public:
    ItemLeaderboardRefreshedAnalytic(const ItemLeaderboardData& board, int playerRank, int boardItemCount,
                                     int inventoryCount)
        : PlainAnalytic("ItemLeaderboard.Refreshed", {{"PlayerRank", std::to_string(playerRank)},
                                                      {"ItemCount", std::to_string(boardItemCount)},
                                                      {"Challenge/Events", board.Type()},
                                                      {"AnalyticName", board.AnalyticsName()},
                                                      {"ItemGUID", board.InventoryItemID().ToString()},
                                                      {"ClientItemCount", std::to_string(inventoryCount)}}) {}
};

}  // namespace

// ---- The boards

std::shared_ptr<ItemLeaderboardData> ItemLeaderboardsDataCollection::ActiveBoard(
    std::string_view leaderboardType) const {
    const auto* boards = OfType(m_subData, leaderboardType);
    return boards ? boards->ActiveBoard() : nullptr;
}

void ItemLeaderboardsDataCollection::Refresh(const RecordList<ItemLeaderboardDto>& boards) {
    std::vector<Board> readable;
    for (const std::shared_ptr<ItemLeaderboardDto>& record : boards) {
        if (Board board = ReadBoard(record.get())) {
            readable.push_back(board);
        }
    }
    // Both sets get the same list, with the types still mixed. An empty list is passed on as well.
    for (ItemLeaderboardSubTypeDataCollection& ofType : m_subData) {
        ofType.Refresh(readable);
    }
}

std::shared_ptr<ItemLeaderboardData> ItemLeaderboardsDataCollection::ReadBoard(const ItemLeaderboardDto* record) const {
    // A FormatError becomes null, so a malformed record in a list costs just that one board and
    // the others are still read.
    try {
        return record ? std::make_shared<ItemLeaderboardData>(*record, m_serverDateTimeService->GetServerDateTime())
                      : nullptr;
    } catch (const FormatError&) {
        return nullptr;
    }
}

std::vector<std::string> ItemLeaderboardsDataCollection::TickBoards() {
    std::vector<std::string> changed;
    for (ItemLeaderboardSubTypeDataCollection& ofType : m_subData) {
        if (ofType.TickBoards(m_serverDateTimeService->GetServerDateTime())) {
            changed.push_back(ofType.Type());
        }
    }
    return changed;
}

// ---- Their rows

ItemLeaderboardEntries ItemLeaderboardsDataCollection::GetCachedEntries(std::string_view leaderboardType) const {
    const auto* boards = OfType(m_subData, leaderboardType);
    return boards ? boards->Entries : ItemLeaderboardEntries();
}

ItemLeaderboardEntries ItemLeaderboardsDataCollection::Refresh(const ItemLeaderboardUpdateResponseDto& page) {
    // Read before the board, so that a page whose board can't be read still gives its rows. Those
    // are then neither reported nor stored.
    ItemLeaderboardEntries entries = ReadEntries(page);
    Board board = ReadBoard(page.leaderboard.get());
    if (!board) {
        return entries;
    }
    // Comes before the extra row is added, because ReportPage would take that row for one from the
    // page.
    ReportPage(*board, entries, page.currentPosition);
    // An empty page gets the row too, even if the player has a rank. A player ranked 120 gets none
    // on a page with ranks 1 to 50.
    if (page.currentPosition == ItemLeaderboardEntryData::kNoRank || entries.empty()) {
        entries.push_back({.name = LocalDisplayName(), .isPlayer = true});
    }
    // Stored by type, so these rows take the place of the page loaded before, extra row included.
    if (auto* boards = OfType(m_subData, board->Type())) {
        boards->Entries = entries;
    }
    return entries;
}

ItemLeaderboardEntries ItemLeaderboardsDataCollection::ReadEntries(const ItemLeaderboardUpdateResponseDto& page) const {
    ItemLeaderboardEntries entries;
    for (const std::shared_ptr<ItemLeaderboardEntryDto>& row : *page.entries) {
        if (!row) {
            continue;
        }
        // The player's row is recognised by its rank: with a currentPosition of 7, it is the row
        // ranked 7.
        ItemLeaderboardEntryData entry{
            *row->socialId,        *row->socialName, row->rank, row->score, row->rank == page.currentPosition,
            row->corvexId->empty()};
        try {
            // The id is parsed just for another's row without a name, so a malformed id does no
            // harm to a row that has one.
            if (entry.name.empty()) {
                entry.name =
                    entry.isPlayer ? LocalDisplayName() : EventOpponentData::DisplayName("", GUID(*row->corvexId));
            }
            entries.push_back(std::move(entry));
        } catch (const FormatError&) {
            // Skips a row that has neither a name nor an id.
        }
    }
    return entries;
}

std::string ItemLeaderboardsDataCollection::LocalDisplayName() const {
    std::string name = GameUtils::GetUserDisplayName(*m_socialService, *m_playerService);
    return name.empty() ? Localisation::Localise("CHALLENGE_PLAYER") : name;
}

void ItemLeaderboardsDataCollection::ReportPage(const ItemLeaderboardData& board, const ItemLeaderboardEntries& entries,
                                                int playerRank) const {
    // Searches from the end, so the last matching row counts. A page without a row of the player
    // gives -1, which keeps it apart from a score of 0.
    auto own = std::ranges::find(entries.rbegin(), entries.rend(), true, &ItemLeaderboardEntryData::isPlayer);
    int onBoard = own == entries.rend() ? -1 : own->score;
    std::shared_ptr<VirtualItem> held = m_inventoryService->GetItem(board.InventoryItemID());
    Route(AnalyticsEventCode::Generic_Event,
          std::make_shared<ItemLeaderboardRefreshedAnalytic>(board, playerRank, onBoard, held ? held->ItemCount() : 0));
}

}  // namespace gridlane
