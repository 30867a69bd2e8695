// Requests about the milestones, the daily gift and the item leaderboards.
#pragma once

#include "contracts/network/request.h"
#include "network/records/progression_records.h"

namespace gridlane {

struct MilestoneSyncRequest {
    std::string packsHash{};
    GET_REQUEST(MilestoneSyncRequest, "api/game/qelmpassdata/{packsHash}", MilestoneSyncResponseDto, packsHash)
};

/// Claims the prizes of every tier that the player has reached.
struct ClaimMilestonePrizesRequest {
    GUID battlePassId{};
    std::string haveGoalsProgressed = "True";
    POST_REQUEST(ClaimMilestonePrizesRequest, "api/game/battlepass/claimprizes", MilestoneClaimPrizeResponseDto,
                 battlePassId, haveGoalsProgressed)
};

/// The calendar as it stands today, without claiming anything.
struct DailyGiftRequest {
    GET_REQUEST(DailyGiftRequest, "api/user/dailygift", DailyGiftResponseDto)
};

struct ClaimDailyGiftRequest {
    POST_REQUEST(ClaimDailyGiftRequest, "api/game/dailygift", DailyGiftResponseDto)
};

struct DebugUnlockDailyGiftRequest {
    POST_REQUEST(DebugUnlockDailyGiftRequest, "debug/api/user/unlockdailygift", DailyGiftResponseDto)
};

struct ItemLeaderboardsRequest {
    GET_REQUEST(ItemLeaderboardsRequest, "api/user/itemleaderboards", ItemLeaderboardSyncResponseDto)
};

struct ItemLeaderboardPageRequest {
    static constexpr int kTop = 1;
    static constexpr int kAroundPlayer = -1;

    std::string leaderboardId{};
    int firstRank = kTop;
    GET_REQUEST(ItemLeaderboardPageRequest, "api/user/itemleaderboard/{leaderboardId}/{firstRank}",
                ItemLeaderboardUpdateResponseDto, leaderboardId, firstRank)
};

}  // namespace gridlane
