#include "network/formatters/member_formats.h"
#include "network/records/campaign_records.h"
#include "network/records/card_records.h"
#include "network/records/inventory_records.h"
#include "network/records/ladder_records.h"
#include "network/records/match_records.h"
#include "network/records/prize_records.h"
#include "network/records/store_records.h"

namespace gridlane {

FORMATTERS(OpponentDto, PlayerResultDto, RoundDatumDto, MatchResultDto, PlayerLeaderboardEntryDto,
           ClubEventPlayerLeaderboardEntryDto, LeaderboardEntriesDto, ClubEventLeaderboardEntriesDto,
           ResolveCampaignMatchResponseDto, ResolveFestivalMatchResponseDto, ResolveEventMatchResponseDto,
           ResolveClubEventMatchResponseDto, LadderResolveMatchResponseDto, QuitMatchResponseDto)
FORMATTERS(LocationProgressDto, CampaignProgressResponseDto, CampaignUnlockLocationResponseDto,
           UnlockedLocationProgressResponseDto, FestivalProgressDto, FestivalsConfigDto, FestivalConfigSyncResponseDto,
           FestivalSyncResponseDto)
FORMATTER(LadderDto, "Ladder")
FORMATTERS(LadderCategoryDto, LadderZoneEligibilityDto, LadderRungEligibilityDto, LadderZoneFlexibleCriteriaDto,
           LadderZoneFlexibleCriterionDto, LadderRequirementDto, LadderRungDto, LadderPlayerDataDto,
           LadderSyncAllResponseDto, LadderSyncResponseDto, ResetLadderTicketsResponseDto)

}  // namespace gridlane
