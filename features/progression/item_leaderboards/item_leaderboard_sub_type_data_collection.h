// The boards of one type, of which one is shown.
#pragma once

#include <memory>

#include "features/progression/item_leaderboards/item_leaderboard_data.h"

namespace gridlane {

/// The active one is the running board that ends first, or else the pending one that starts first.
class ItemLeaderboardSubTypeDataCollection {
public:
    using Board = std::shared_ptr<ItemLeaderboardData>;

    explicit ItemLeaderboardSubTypeDataCollection(std::string type) : m_typeIdentifier(std::move(type)) {}

    const std::string& Type() const { return m_typeIdentifier; }
    /// Null when there is none.
    const Board& ActiveBoard() const { return m_activeLeaderboard; }
    /// In place of all that it had. It keeps those of its type that aren't finished.
    void Refresh(std::vector<Board> boards);
    /// True when the active board has started or given way to another. That another one starts changes nothing.
    bool TickBoards(DateTime now);

    ItemLeaderboardEntries Entries;  // of the last page that came

private:
    void AllocateActiveBoard();

    std::string m_typeIdentifier;
    std::vector<Board> m_boards;
    Board m_activeLeaderboard;
};

}  // namespace gridlane
