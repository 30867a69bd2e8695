// Playing a match of the campaign, and turning the prizes of any match.
#pragma once

#include <vector>

#include "contracts/network/request.h"
#include "network/records/campaign_records.h"
#include "network/records/match_records.h"
#include "network/records/prize_records.h"

namespace gridlane {

struct StartCampaignMatchRequest {
    GUID campaignMatchId{};
    std::vector<GUID> cardRecordIds{};
    POST_REQUEST(StartCampaignMatchRequest, "api/game/startcampaignmatch_v3", RootNetworkResponseDto, campaignMatchId,
                 cardRecordIds)
};

struct ResolveCampaignMatchRequest {
    GUID campaignMatchId{};
    std::vector<GUID> cardRecordIds{};  // those of the start, in the order of the races
    POST_REQUEST(ResolveCampaignMatchRequest, "api/game/resolvecampaignmatch_v3", ResolveCampaignMatchResponseDto,
                 campaignMatchId, cardRecordIds)
};

/// Also succeeds when no match is open.
struct QuitCampaignMatchRequest {
    bool skipUpdateCardsStats = true;
    POST_REQUEST(QuitCampaignMatchRequest, "api/game/quitcampaignmatch_v3", QuitMatchResponseDto, skipUpdateCardsStats)
};

/// The boards of all locations that are unlocked.
struct CampaignPrizeBoardsRequest {
    GET_REQUEST(CampaignPrizeBoardsRequest, "api/userprogress/unlockedlocationprogress",
                UnlockedLocationProgressResponseDto)
};

/// A board is named by the GUID of its campaign match, or by one of these before that of its event or ladder.
inline constexpr const char* kEventMatchPrizePrefix = "EVENT";
inline constexpr const char* kLadderMatchPrizePrefix = "LADDER";

struct ClaimPrizeRequest {
    std::string matchId{};  // the board
    int prizeIndex = 0;     // in the server's list, not on the screen
    POST_REQUEST(ClaimPrizeRequest, "api/game/claimprize", ClaimPrizeResponseDto, matchId, prizeIndex)
};

}  // namespace gridlane
