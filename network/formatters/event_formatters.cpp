/*
 * Applies the formatter macros to the records of events, and to those of factions and club events.
 * The two groups have a list each, and EventDto stands apart from both.
 */
#include "network/formatters/member_formats.h"
#include "network/records/card_records.h"
#include "network/records/club_records.h"
#include "network/records/event_records.h"
#include "network/records/inventory_records.h"
#include "network/records/match_records.h"
#include "network/records/prize_records.h"
#include "network/records/store_records.h"

namespace gridlane {

// EventDto uses FORMATTER, which here takes a text besides the type, while FORMATTERS below takes
// types alone. Moving it into the list would drop that text.
FORMATTER(EventDto, "Event")
FORMATTERS(EventPlayerDataDto, TierDto, TieredPrizeDto, EventRankDto, EventSeasonDto, TrophyRankProgressDto,
           EventSyncV3ResponseDto, EventRegistrationResponseDto, EventMatchmakeResponseDto, EventResetTicketResponseDto,
           ClaimEventPrizeV2ResponseDto, ClaimEventPrizeResponseDto, LeaderboardV2ResponseDto)
FORMATTERS(FactionDto, FactionScoreThresholdDto, FactionConfigDto, FactionPlayerDataDto, FactionPlayerDto,
           FactionSeasonPlayerDataDto, ClubEventPlayerDataDto, ClubEventPrizeDto, ClubEventPrizesDto, FactionPrizeDto,
           CompletedFactionSeasonPrizesDto, OutcomeRewardDto, ParticipationRewardDto, PerformanceClubEventRewardDto,
           RankRewardDto, ClubEventRewardsDto, FactionSyncResponseDto, FactionJoinResponseDto,
           FactionSeasonJoinResponseDto, ClubEventsRegistrationResponseDto, ClubEventsMatchmakeResponseDto,
           ClubEventBuyMultiplierResponseDto, ClubEventRewardInfoResponseDto, ClaimClubEventPrizeResponseDto,
           ClaimFactionPrizeResponseDto, FactionSeasonClaimPrizeResponseDto)

}  // namespace gridlane
