// What the game knows of the item leaderboards: the boards of the events' item and those of the challenges' item.
#pragma once

#include "engine/core/describe.h"
#include "features/progression/item_leaderboards/item_leaderboard_sub_type_data_collection.h"
#include "network/records/progression_records.h"

namespace gridlane {

class IInventoryService;
class IPlayerService;
class IServerDateTimeService;
class ISocialService;

/// A board of another type than these two is dropped.
class ItemLeaderboardsDataCollection : public Object {
    DESCRIBE(ItemLeaderboardsDataCollection, Object, m_serverDateTimeService, m_inventoryService, m_socialService,
             m_playerService)
public:
    static constexpr const char* kEventsLeaderboardIdentifier = "event";
    static constexpr const char* kChallengesLeaderboardIdentifier = "ladder";
    using Board = ItemLeaderboardSubTypeDataCollection::Board;

    /// Null when there is none.
    Board ActiveBoard(std::string_view leaderboardType) const;
    /// The rows of the last page that came.
    ItemLeaderboardEntries GetCachedEntries(std::string_view leaderboardType) const;

    /// In place of all boards that it had.
    void Refresh(const RecordList<ItemLeaderboardDto>& boards);
    /// Reports the page, and gives its rows. A player without rank gets a blank one at their end.
    ItemLeaderboardEntries Refresh(const ItemLeaderboardUpdateResponseDto& page);
    /// Gives the types whose active board has started or given way to another.
    std::vector<std::string> TickBoards();

private:
    /// Null for one that is missing or malformed.
    Board ReadBoard(const ItemLeaderboardDto* record) const;
    ItemLeaderboardEntries ReadEntries(const ItemLeaderboardUpdateResponseDto& page) const;
    std::string LocalDisplayName() const;
    void ReportPage(const ItemLeaderboardData& board, const ItemLeaderboardEntries& entries, int playerRank) const;

    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IInventoryService> m_inventoryService;
    Use<ISocialService> m_socialService;
    Use<IPlayerService> m_playerService;

    std::array<ItemLeaderboardSubTypeDataCollection, 2> m_subData{
        ItemLeaderboardSubTypeDataCollection(kEventsLeaderboardIdentifier),
        ItemLeaderboardSubTypeDataCollection(kChallengesLeaderboardIdentifier)};
};

}  // namespace gridlane
