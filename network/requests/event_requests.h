// Requests for playing in the timed events.
#pragma once

#include "contracts/network/request.h"
#include "network/records/event_records.h"
#include "network/records/match_records.h"

namespace gridlane {

/// Asks for the events that run or come next, and those whose prizes can be claimed. The answer leaves out the packs
/// and items that the game has already.
struct EventsSyncRequest {
    static constexpr const char* kPacksEndpoint = "eventssync_v3";

    std::string packsHash{};
    std::string inventoryItemChecksum{};
    GET_REQUEST(EventsSyncRequest, "api/game/eventssync_v3/{packsHash}?inventoryItemChecksum={inventoryItemChecksum}",
                EventSyncV3ResponseDto, packsHash, inventoryItemChecksum)
};

struct EventLeaderboardRequest {
    GUID eventId{};
    std::optional<GUID> bucketId{};
    POST_REQUEST(EventLeaderboardRequest, "api/game/leaderboard_v2", LeaderboardV2ResponseDto, eventId, bucketId)
};

/// Begins the player's first match of an event.
struct EventRegistrationRequest {
    GUID eventId{};
    std::vector<GUID> cardRecordIds{};
    POST_REQUEST(EventRegistrationRequest, "api/game/eventregistration_v3", EventRegistrationResponseDto, eventId,
                 cardRecordIds)
};

/// Begins each further match of an event.
struct EventMatchmakeRequest {
    GUID eventId{};
    GUID bucketId{};
    std::vector<GUID> cardRecordIds{};
    POST_REQUEST(EventMatchmakeRequest, "api/game/matchmake_v3", EventMatchmakeResponseDto, eventId, bucketId,
                 cardRecordIds)
};

struct ResolveEventMatchRequest {
    GUID eventId{};
    std::vector<GUID> cardRecordIds{};  // in the order of the races
    GUID challengeSetId{};
    int opponentIndex = -1;
    GUID bucketId{};
    int eventScore = 0;  // the game's own result; the server uses the one that it has calculated
    POST_REQUEST(ResolveEventMatchRequest, "api/game/resolveeventmatch_v3", ResolveEventMatchResponseDto, eventId,
                 cardRecordIds, challengeSetId, opponentIndex, bucketId, eventScore)
};

/// Gives up the open match, which counts as lost. Also succeeds when there is none.
struct QuitEventMatchRequest {
    std::optional<int> opponentIndex{};
    std::optional<GUID> bucketId{};
    POST_REQUEST(QuitEventMatchRequest, "api/game/quiteventmatch_v3", QuitMatchResponseDto, opponentIndex, bucketId)
};

struct ClaimEventPrizeRequest {
    GUID eventId{};
    GUID bucketId{};
    POST_REQUEST(ClaimEventPrizeRequest, "api/game/claimeventprize_v2", ClaimEventPrizeV2ResponseDto, eventId, bucketId)
};

/// Fills up the player's tickets, for gold.
struct BuyEventTicketsRequest {
    GUID eventId{};
    POST_REQUEST(BuyEventTicketsRequest, "api/game/events/userdata/resetticket", EventResetTicketResponseDto, eventId)
};

}  // namespace gridlane
