// Requests about the achievements. The player's progress comes with each answer.
#pragma once

#include "contracts/network/request.h"
#include "network/records/progression_records.h"

namespace gridlane {

struct AchievementsSyncRequest {
    GET_REQUEST(AchievementsSyncRequest, "api/game/achievements/sync", AchievementsSyncResponseDto)
};

struct ClaimGoalRewardsRequest {
    std::string trackId{};
    std::string goalId{};
    POST_REQUEST(ClaimGoalRewardsRequest, "api/game/achievements/claimgoalrewards", AchievementsClaimRewardResponseDto,
                 trackId, goalId)
};

struct ClaimTrackRewardRequest {
    std::string trackId{};
    int rewardIndex = 0;  // index among the track's levels, in the order of their points
    POST_REQUEST(ClaimTrackRewardRequest, "api/game/achievements/claimtrackreward", AchievementsClaimRewardResponseDto,
                 trackId, rewardIndex)
};

}  // namespace gridlane
