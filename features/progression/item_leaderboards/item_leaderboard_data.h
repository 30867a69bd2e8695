// A leaderboard that for a limited time ranks players by how many of an item they have, and its rows.
#pragma once

#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/guid.h"

namespace gridlane {

struct ItemLeaderboardDto;

class ItemLeaderboardData {
public:
    NAMED_ENUM_IN_CLASS(RunState, int, Undefined, Pending, Running, Finished)

    /// Throws a FormatError when the item's id is no valid GUID.
    ItemLeaderboardData(const ItemLeaderboardDto& record, DateTime now);

    const std::string& ID() const { return m_id; }
    const std::string& LocalisedName() const { return m_localisedName; }
    const std::string& AnalyticsName() const { return m_analyticsName; }
    DateTime StartDateTime() const { return m_startDate; }
    DateTime FinishDateTime() const { return m_finishDate; }
    const GUID& InventoryItemID() const { return m_itemID; }
    const std::string& Type() const { return m_leaderboardType; }
    RunState State() const { return m_runState; }

    /// Returns true when the board has changed its state since the last call, for instance because it has started.
    bool CheckForRunStateChange(DateTime now);

private:
    std::string m_id, m_localisedName, m_analyticsName;
    DateTime m_startDate, m_finishDate;
    GUID m_itemID;
    std::string m_leaderboardType;
    RunState m_runState;
};

struct ItemLeaderboardEntryData {
    static constexpr int kNoRank = -1;

    std::string socialId{};
    std::string name{};
    int rank = kNoRank;  // only the player's own row can have no rank
    int score = 0;
    bool isPlayer = false;
    bool isComputer = false;  // then it has no id, and its social id is the name of a picture
};
using ItemLeaderboardEntries = std::vector<ItemLeaderboardEntryData>;

}  // namespace gridlane
