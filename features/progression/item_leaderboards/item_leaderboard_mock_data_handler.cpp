/*
 * Builds answers to leaderboard requests from a small debug configuration. The constructor turns
 * the configuration into a start and an end, Boards makes the records from these times, and Page
 * makes the rows for one board. SetupMockResponse chooses between the list and a page by comparing
 * the requested path.
 */
#include "features/progression/item_leaderboards/item_leaderboard_mock_data_handler.h"

#include "contracts/game/game.h"
#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "network/requests/progression_requests.h"
#include "platform/time/time_utils.h"

namespace gridlane {

ItemLeaderboardMockDataHandler::ItemLeaderboardMockDataHandler(const DebugItemLeaderboardConfig& config)
    : m_hasPlayerEntry(config.m_hasPlayerEntry) {
    using enum ItemLeaderboardData::RunState;
    int next = config.m_minsToNextTransition;
    // Minutes from now. With the default values, a Running board started 60 minutes ago and ends
    // in 60, and a Pending one starts in 60 and ends in 60 + 3600 = 3660. Undefined is treated
    // like Pending.
    auto [start, end] = config.m_initialState == Running    ? std::pair(-60, next)
                        : config.m_initialState == Finished ? std::pair(-120, -60)
                                                            : std::pair(next, next + config.m_minsToSecondTransition);
    m_start = Clock::LocalNow() + TimeSpan::FromMinutes(start);
    m_end = Clock::LocalNow() + TimeSpan::FromMinutes(end);
}

void ItemLeaderboardMockDataHandler::SetupMockResponse(const std::string& endPoint, const Json&,
                                                       std::shared_ptr<Record>& response) {
    if (endPoint == ItemLeaderboardsRequest::kPath) {
        auto list = std::make_shared<ItemLeaderboardSyncResponseDto>();
        list->leaderboards = Boards();
        response = list;
    }
    for (const std::shared_ptr<ItemLeaderboardDto>& board : Boards()) {
        for (int rankSuffix : {ItemLeaderboardPageRequest::kTop, ItemLeaderboardPageRequest::kAroundPlayer}) {
            // The path to compare with is built from the request type itself, so no second copy of
            // its format has to be kept in step here.
            if (endPoint == RequestMessage::Of(ItemLeaderboardPageRequest{*board->id, rankSuffix}).address) {
                response = Page(board, rankSuffix);
            }
        }
    }
}

RecordList<ItemLeaderboardDto> ItemLeaderboardMockDataHandler::Boards() const {
    auto board = [this](const char* id, const std::string& title, const char* type) {
        auto record = std::make_shared<ItemLeaderboardDto>();
        record->id = id;
        record->name = title + " Test Item Leaderboard";
        record->analyticsName = *record->name + " ANALYTIC NAME";
        record->itemId = kItemGUID;
        // ItemLeaderboardSubTypeDataCollection drops boards of a type other than its own, so this
        // value decides which collection keeps the board.
        record->leaderboardType = type;
        record->startDate = TimeUtils::BuildJavaScriptTimeString(m_start);
        record->endDate = TimeUtils::BuildJavaScriptTimeString(m_end);
        return record;
    };
    return {board(kEventsLeaderboardID, "EVENTS", "event"), board(kChallengesLeaderboardID, "CHALLENGES", "ladder")};
}

std::shared_ptr<ItemLeaderboardUpdateResponseDto> ItemLeaderboardMockDataHandler::Page(
    const std::shared_ptr<ItemLeaderboardDto>& board, int rankSuffix) const {
    auto page = std::make_shared<ItemLeaderboardUpdateResponseDto>();
    bool isRunning = m_start < Game::ServerTime() && Game::ServerTime() < m_end;
    page->leaderboard = board;
    page->currentPosition = isRunning && m_hasPlayerEntry ? kPlayerPosition : ItemLeaderboardEntryData::kNoRank;

    // Without an entry for the player, a request for the rows around them gets the top rows
    // instead.
    bool isAroundPlayer = m_hasPlayerEntry && rankSuffix == ItemLeaderboardPageRequest::kAroundPlayer;
    // Around the player this gives 500 - 100 = 400 to 500 + 100 = 600, with the player in the
    // middle. The top page has the ranks 1 to 101.
    int first = isAroundPlayer ? kPlayerPosition - kbufferEntriesCount : 1;
    int last = (isAroundPlayer ? kPlayerPosition : 1) + kbufferEntriesCount;
    RecordList<ItemLeaderboardEntryDto>& entries = page->entries.emplace();
    // A board that isn't running gets an empty list rather than none, since the list has been
    // created already.
    for (int rank = first; isRunning && rank <= last; ++rank) {
        ItemLeaderboardEntryDto& entry = *entries.emplace_back(std::make_shared<ItemLeaderboardEntryDto>());
        entry.corvexId = entry.socialId = "";
        entry.socialName = Format("Player {0}", rank);
        entry.rank = rank;
        // Falls by 2 with each rank, so that scores and ranks agree in their order: 2998 for rank
        // 1, 2000 for rank 500.
        entry.score = 3000 - 2 * rank;
    }
    return page;
}

}  // namespace gridlane
