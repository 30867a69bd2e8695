/*
 * Keeps the unfinished boards of one type and picks the one to show. Refresh replaces them,
 * TickBoards advances their states, and both leave the choice to AllocateActiveBoard.
 */
#include "features/progression/item_leaderboards/item_leaderboard_sub_type_data_collection.h"

#include <algorithm>

namespace gridlane {

using RunState = ItemLeaderboardData::RunState;

void ItemLeaderboardSubTypeDataCollection::Refresh(std::vector<Board> boards) {
    std::erase_if(boards, [this](const Board& board) { return board->Type() != m_typeIdentifier; });
    m_boards = std::move(boards);
    Entries.clear();
    AllocateActiveBoard();
}

void ItemLeaderboardSubTypeDataCollection::AllocateActiveBoard() {
    std::erase_if(m_boards, [](const Board& board) { return board->State() == RunState::Finished; });
    if (m_boards.empty()) {
        m_activeLeaderboard = nullptr;
        Entries.clear();
        return;
    }
    // The minimum needs at least one board, hence the return above. As false sorts before true,
    // running boards win over pending ones whatever their dates; of two running boards that end at
    // 15:00 and 18:00, the first is taken.
    m_activeLeaderboard = std::ranges::min(m_boards, {}, [](const Board& board) {
        bool isPending = board->State() == RunState::Pending;
        return std::pair(isPending, isPending ? board->StartDateTime() : board->FinishDateTime());
    });
}

bool ItemLeaderboardSubTypeDataCollection::TickBoards(DateTime now) {
    bool hasChanged = false;
    for (const Board& board : m_boards) {
        // The state check stands first so that it runs for each board; behind the comparison,
        // inactive boards would never advance.
        hasChanged |= board->CheckForRunStateChange(now) && board == m_activeLeaderboard;
    }
    // Done after the loop, because AllocateActiveBoard erases from the list that the loop walks
    // through.
    if (hasChanged && m_activeLeaderboard->State() == RunState::Finished) {
        AllocateActiveBoard();
    }
    return hasChanged;
}

}  // namespace gridlane
