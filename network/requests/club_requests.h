// Requests about factions, their seasons, the battles of the club war and their rewards. The state of the war itself
// comes over web sockets.
#pragma once

#include <vector>

#include "contracts/network/request.h"
#include "network/records/club_records.h"
#include "network/records/debug_responses.h"
#include "network/records/match_records.h"

namespace gridlane {

struct FactionSyncRequest {
    GET_REQUEST(FactionSyncRequest, "api/game/factions/sync", FactionSyncResponseDto)
};

/// Joins a faction for good: afterwards only the same one can be joined again.
struct JoinFactionRequest {
    GUID factionId{};
    POST_REQUEST(JoinFactionRequest, "api/game/factions/join", FactionJoinResponseDto, factionId)
};

struct DebugChangeFactionRequest {
    GUID factionId{};
    POST_REQUEST(DebugChangeFactionRequest, "debug/api/game/factions/change", DebugFactionChangeResponseDto, factionId)
};

struct DebugSetFactionPointsRequest {
    std::string factionPoints{};  // a number
    POST_REQUEST(DebugSetFactionPointsRequest, "debug/api/game/factions/updatescore", DebugFactionChangeResponseDto,
                 factionPoints)
};

struct JoinFactionSeasonRequest {
    POST_REQUEST(JoinFactionSeasonRequest, "api/game/factionseason/join", FactionSeasonJoinResponseDto)
};

/// Enters the player in a battle, which begins if nobody has attacked yet. The answer offers the first opponents.
struct ClubEventRegistrationRequest {
    GUID eventId{};
    std::vector<GUID> cardRecordIds{};
    POST_REQUEST(ClubEventRegistrationRequest, "api/game/clubevents/registration", ClubEventsRegistrationResponseDto,
                 eventId, cardRecordIds)
};

struct ClubEventMatchmakeRequest {
    GUID eventId{};
    std::vector<GUID> cardRecordIds{};
    POST_REQUEST(ClubEventMatchmakeRequest, "api/game/clubevents/matchmake", ClubEventsMatchmakeResponseDto, eventId,
                 cardRecordIds)
};

struct ResolveClubEventMatchRequest {
    GUID eventId{};
    GUID bucketId{};
    GUID challengeSetId{};
    std::vector<GUID> cardRecordIds{};  // in the order of the races
    int opponentIndex = 0;
    int eventScore = 0;  // the game's own result; the server uses the one that it has calculated
    POST_REQUEST(ResolveClubEventMatchRequest, "api/game/resolveclubeventmatch", ResolveClubEventMatchResponseDto,
                 eventId, bucketId, challengeSetId, cardRecordIds, opponentIndex, eventScore)
};

/// Gives up the open match. Also succeeds when there is none.
struct QuitClubEventMatchRequest {
    std::optional<int> opponentIndex{};
    POST_REQUEST(QuitClubEventMatchRequest, "api/game/clubevents/quiteventmatch", RootNetworkResponseDto, opponentIndex)
};

/// Both claims succeed without prizes when there are none, or none any more.
struct ClaimClubEventPrizeRequest {
    GUID eventId{};
    POST_REQUEST(ClaimClubEventPrizeRequest, "api/game/claimclubeventprize", ClaimClubEventPrizeResponseDto, eventId)
};

struct ClaimFactionSeasonPrizeRequest {
    GUID factionSeasonId{};
    POST_REQUEST(ClaimFactionSeasonPrizeRequest, "api/game/factionseason/claimprize", ClaimFactionPrizeResponseDto,
                 factionSeasonId)
};

struct ClubEventRewardValuesRequest {
    GET_REQUEST(ClubEventRewardValuesRequest, "api/clubevents/clubeventrewards", ClubEventRewardInfoResponseDto)
};

/// Buys a multiplier for rewards. It is refused while the player has one, and when they lack the gold.
struct BuyClubRewardMultiplierRequest {
    POST_REQUEST(BuyClubRewardMultiplierRequest, "api/game/clubevents/buy_multiplier",
                 ClubEventBuyMultiplierResponseDto)
};

}  // namespace gridlane
