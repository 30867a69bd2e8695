// All leaderboards of one type. Only the active one is shown.
#pragma once

#include <memory>

#include "features/progression/item_leaderboards/item_leaderboard_data.h"

namespace gridlane {

/// The active board is the running one that ends first or, when none is running, the one that will start first.
class ItemLeaderboardSubTypeDataCollection {
public:
    using Board = std::shared_ptr<ItemLeaderboardData>;

    explicit ItemLeaderboardSubTypeDataCollection(std::string type) : m_typeIdentifier(std::move(type)) {}

    const std::string& Type() const { return m_typeIdentifier; }
    /// Null when there is no board.
    const Board& ActiveBoard() const { return m_activeLeaderboard; }
    /// Replaces all boards. Of the new ones it keeps those that have its type and aren't finished.
    void Refresh(std::vector<Board> boards);
    /// Returns true when the active board has started, or has finished and was replaced. Other boards don't matter.
    bool TickBoards(DateTime now);

    ItemLeaderboardEntries Entries;  // the rows of the last page that was loaded

private:
    void AllocateActiveBoard();

    std::string m_typeIdentifier;
    std::vector<Board> m_boards;
    Board m_activeLeaderboard;
};

}  // namespace gridlane
