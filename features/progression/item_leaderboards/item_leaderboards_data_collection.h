// All item leaderboards that the game knows: those for the events' item, and those for the challenges' item.
#pragma once

#include "engine/core/describe.h"
#include "features/progression/item_leaderboards/item_leaderboard_sub_type_data_collection.h"
#include "network/records/progression_records.h"

namespace gridlane {

class IInventoryService;
class IPlayerService;
class IServerDateTimeService;
class ISocialService;

/// Boards of any other type are ignored.
class ItemLeaderboardsDataCollection : public Object {
    DESCRIBE(ItemLeaderboardsDataCollection, Object, m_serverDateTimeService, m_inventoryService, m_socialService,
             m_playerService)
public:
    static constexpr const char* kEventsLeaderboardIdentifier = "event";
    static constexpr const char* kChallengesLeaderboardIdentifier = "ladder";
    using Board = ItemLeaderboardSubTypeDataCollection::Board;

    /// Null when there is no board of that type.
    Board ActiveBoard(std::string_view leaderboardType) const;
    /// The rows of the last page that was loaded.
    ItemLeaderboardEntries GetCachedEntries(std::string_view leaderboardType) const;

    /// Replaces all boards.
    void Refresh(const RecordList<ItemLeaderboardDto>& boards);
    /// Reports the page to analytics and returns its rows. A player without a rank gets a row at the end.
    ItemLeaderboardEntries Refresh(const ItemLeaderboardUpdateResponseDto& page);
    /// Returns the types whose active board has started, or has finished and was replaced.
    std::vector<std::string> TickBoards();

private:
    /// Null when the record is missing or malformed.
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
