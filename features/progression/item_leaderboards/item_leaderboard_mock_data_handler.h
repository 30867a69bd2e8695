// Answers the requests of the item leaderboards without a server, with two test boards.
#pragma once

#include "engine/core/members.h"
#include "features/progression/item_leaderboards/item_leaderboard_data.h"
#include "network/mock_network_handlers.h"
#include "network/records/progression_records.h"

namespace gridlane {

struct DebugItemLeaderboardConfig {
    ItemLeaderboardData::RunState m_initialState = ItemLeaderboardData::RunState::Running;
    int m_minsToNextTransition = 60;
    int m_minsToSecondTransition = 3600;
    bool m_hasPlayerEntry = true;
    MEMBERS(DebugItemLeaderboardConfig, m_initialState, m_minsToNextTransition, m_minsToSecondTransition,
            m_hasPlayerEntry)
};

/// Each answer is created anew, so that changes to one don't affect the next. Requests for other paths get no record.
class ItemLeaderboardMockDataHandler : public MockNetworkHandler {
public:
    static constexpr const char* kItemGUID = "0f40f95a-9c75-4608-808d-47bb6fe9469d";
    static constexpr const char* kEventsLeaderboardID = "item_event";
    static constexpr const char* kChallengesLeaderboardID = "item_challenges";
    static constexpr int kPlayerPosition = 500;
    static constexpr int kbufferEntriesCount = 100;

    explicit ItemLeaderboardMockDataHandler(const DebugItemLeaderboardConfig& config);

protected:
    void SetupMockResponse(const std::string& endPoint, const Json& payload,
                           std::shared_ptr<Record>& response) override;

private:
    RecordList<ItemLeaderboardDto> Boards() const;
    std::shared_ptr<ItemLeaderboardUpdateResponseDto> Page(const std::shared_ptr<ItemLeaderboardDto>& board,
                                                           int rankSuffix) const;

    bool m_hasPlayerEntry;
    DateTime m_start, m_end;  // the times of both boards
};

}  // namespace gridlane
