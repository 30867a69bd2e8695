// Requests for playing a match of the campaign, and for turning the prizes of any match.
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
    std::vector<GUID> cardRecordIds{};  // the same cards as at the start, in the order of the races
    POST_REQUEST(ResolveCampaignMatchRequest, "api/game/resolvecampaignmatch_v3", ResolveCampaignMatchResponseDto,
                 campaignMatchId, cardRecordIds)
};

/// Gives up the open match. Also succeeds when there is none.
struct QuitCampaignMatchRequest {
    bool skipUpdateCardsStats = true;
    POST_REQUEST(QuitCampaignMatchRequest, "api/game/quitcampaignmatch_v3", QuitMatchResponseDto, skipUpdateCardsStats)
};

/// Asks for the prize boards of all unlocked locations.
struct CampaignPrizeBoardsRequest {
    GET_REQUEST(CampaignPrizeBoardsRequest, "api/userprogress/unlockedlocationprogress",
                UnlockedLocationProgressResponseDto)
};

/// A prize board is named by the GUID of its campaign match, or by one of these words followed by the GUID of its event
/// or ladder.
inline constexpr const char* kEventMatchPrizePrefix = "EVENT";
inline constexpr const char* kLadderMatchPrizePrefix = "LADDER";

struct ClaimPrizeRequest {
    std::string matchId{};  // the name of the board
    int prizeIndex = 0;     // the index in the server's list, not on the screen
    POST_REQUEST(ClaimPrizeRequest, "api/game/claimprize", ClaimPrizeResponseDto, matchId, prizeIndex)
};

}  // namespace gridlane
