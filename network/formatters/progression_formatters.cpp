#include "network/formatters/member_formats.h"
#include "network/records/battle_pass_records.h"
#include "network/records/card_records.h"
#include "network/records/prize_records.h"
#include "network/records/progression_records.h"
#include "network/records/store_records.h"

namespace gridlane {

FORMATTERS(AchievementsGoalDto, AchievementsGoalSubGroupDto, AchievementsGoalGroupDto, AchievementsLevelRewardDto,
           AchievementsTrackDto, AchievementConfigDto, AchievementsPlayerDataDto, AchievementsSyncResponseDto,
           AchievementsClaimRewardResponseDto, MilestoneSyncResponseDto, MilestoneClaimPrizeResponseDto,
           ConsecutiveDayDto, DailyGiftConfigDto, DailyGiftPlayerDataDto, DailyGiftResponseDto, ItemLeaderboardDto,
           ItemLeaderboardEntryDto, ItemLeaderboardSyncResponseDto, ItemLeaderboardUpdateResponseDto)
FORMATTERS(Restriction, Goal, GoalProgress, Reward, PassLevel, BattlePassDTO, BattlePassPlayerData, BattlePassData,
           BattlePassBaseResponse, GetBattlePassDataResponse, BattlePassClaimPrizesResponse,
           BuyBattlePassLevelsResponse, BattlePassSwapGoalsResponse, BattlePassSetIsProResponse,
           ResetBattlePassProgressResponse, AddBattlePassPointsResponse, BattlePassSetGoalPointsResponse,
           BattlePassResetGoalProgressResponse, BattlePassDebugSwapGoalResponse)

}  // namespace gridlane
