/*
 * Applies FORMATTERS to the records of rewarded ads, of the first steps of a player with their
 * flags, progress and claims, and of the debug answers. Each of these groups has its own list.
 */
#include "network/formatters/member_formats.h"
#include "network/records/campaign_records.h"
#include "network/records/card_records.h"
#include "network/records/club_records.h"
#include "network/records/debug_responses.h"
#include "network/records/ftue_records.h"
#include "network/records/inventory_records.h"
#include "network/records/prize_records.h"
#include "network/records/rewarded_ad_records.h"
#include "network/records/store_records.h"

namespace gridlane {

// Several shapes of the same data stand side by side: FtueProgressDto, NewFtueProgressDto and
// FtueProgressV2Dto are separate types, and so are the flag records with and without New. An entry
// for one doesn't cover another, so a further shape needs its own name in the list.
FORMATTERS(RewardedAdLastUpgradeDto, GameAdStateDto, RewardedAdPlayerDataDto, RewardedAdGameConfigDto,
           RewardedAdConfigDto, RewardedAdDto, RewardedAdListDto, AdRewardsResponseDto, RewardedAdListResponseDto,
           RewardedAdResponseDto)
FORMATTERS(FtueFlagDto, FtueProgressDto, FtuePathDto, NewFtueLessonDto, NewFtueFlagDto, NewFtueProgressDto,
           UserFtueProgressDto, FtueProgressV2Dto, SetFtueFlagResponseDto, SetFtueFlagV2ResponseDto,
           FtueClaimStarterPackResponseDto, FtueClaimSecondMatchPackResponseDto, FtueClaimFreeCardUpgradeResponseDto,
           FtueClaimFreeServiceResponseDto, FtueProgressOnlyResponseDto, NewFtueSetUserPathResponseDto)
FORMATTERS(DebugUpgradeAllCarsResponseDto, DebugForceCardUpgradeResponseDto, DebugFactionChangeResponseDto,
           DebugSetAnalyticsFlagResponseDto, DebugAddCardResponseDto, DebugForceUpgradeResponseDto,
           DebugGetAllCarsResponseDto, DebugGetFuseAndUpgradeTokensResponseDto,
           DebugRewardedAdListResetCapPeriodResponseDto, DebugSetCardRecordLegacyTierResponseDto)

}  // namespace gridlane
