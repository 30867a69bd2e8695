// Requests about the festivals: their rules, the player's progress, and playing a match.
#pragma once

#include <vector>

#include "contracts/network/request.h"
#include "network/records/campaign_records.h"
#include "network/records/card_records.h"
#include "network/records/match_records.h"
#include "network/records/prize_records.h"

namespace gridlane {

struct FestivalConfigSyncRequest {
    GET_REQUEST(FestivalConfigSyncRequest, "api/game/festivalsconfig/sync", FestivalConfigSyncResponseDto)
};

struct FestivalSyncRequest {
    GET_REQUEST(FestivalSyncRequest, "api/game/festivalsync", FestivalSyncResponseDto)
};

/// Pays for the match, plays it and brings its prize, all at once.
struct ResolveFestivalMatchRequest {
    GUID matchId{};
    std::vector<GUID> cardRecordIds{};  // in the order of the races
    POST_REQUEST(ResolveFestivalMatchRequest, "api/game/resolvefestivalmatch", ResolveFestivalMatchResponseDto, matchId,
                 cardRecordIds)
};

}  // namespace gridlane
