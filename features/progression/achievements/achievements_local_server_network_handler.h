// For developers: answers the achievements' requests inside the game. The first week lasts only thirty minutes, with a
// new day every thirty seconds.
#pragma once

#include <filesystem>

#include "engine/core/members.h"
#include "foundation/events/event_router.h"
#include "network/mock_network_handlers.h"
#include "network/records/progression_records.h"

namespace gridlane {

/// Claims aren't checked: each one is granted, however often it is made. Progress is kept in a file, and can be set by
/// the paths below. Any other path throws an error, and so does an unknown goal.
class AchievementsLocalServerNetworkHandler : public MockNetworkHandler {
public:
    static constexpr int kGroupUnlockTimeSecs = 30;
    static constexpr const char* kSetGoalProgressPath = "debug/api/game/achievements/setGoalProgress";
    static constexpr const char* kResetTrackPath = "debug/api/game/achievements/resetTrack";
    static constexpr const char* kCompleteAllPath = "debug/api/game/achievements/completeAll";
    static constexpr const char* kTrackId = "de7e87ea-dbeb-4d2b-9d2a-d5f2997c634e";

    struct AchievementsLocalServerPrizeStateData {
        std::string id{};
        bool isCollected = false;
        MEMBERS(AchievementsLocalServerPrizeStateData, id, isCollected)
    };

    struct AchievementsLocalServerData {
        int EventMatchesWon = 0, FuseAnyCar = 0, CompleteAnyMatch = 0, PointsAwarded = 0, LevelReached = 0;
        std::vector<AchievementsLocalServerPrizeStateData> GoalPrizeStateData{};
        std::vector<int> PrizeLevelsClaimed{};
        MEMBERS(AchievementsLocalServerData, EventMatchesWon, FuseAnyCar, CompleteAnyMatch, PointsAwarded, LevelReached,
                GoalPrizeStateData, PrizeLevelsClaimed)
    };

    AchievementsLocalServerNetworkHandler();
    static std::filesystem::path GetServerDataPath();

protected:
    void SetupMockResponse(const std::string& endPoint, const Json& payload,
                           std::shared_ptr<Record>& response) override;

private:
    std::shared_ptr<RootGridlaneNetworkResponseDto> Act(const std::string& endPoint, const Json& payload);
    std::shared_ptr<AchievementsClaimRewardResponseDto> ClaimGoal(const Json& payload);
    std::shared_ptr<AchievementsClaimRewardResponseDto> ClaimLevel(int level);
    void Reset();
    bool& IsCollected(const std::string& goalId);
    std::shared_ptr<AchievementsPlayerDatumDto> CreatePlayerDataDto();
    void Save() const;
    void OnSetLevel(int raceQuota);

    std::shared_ptr<AchievementsTrackDto> m_track;
    AchievementsLocalServerData m_serverData;
    RouterSubscription m_subscription;
};

}  // namespace gridlane
