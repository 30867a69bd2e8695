// Requests about the ladders: which ones there are, a match on one of their rungs, and more attempts.
#pragma once

#include <vector>

#include "contracts/network/request.h"
#include "network/records/card_records.h"
#include "network/records/inventory_records.h"
#include "network/records/ladder_records.h"
#include "network/records/match_records.h"
#include "network/records/prize_records.h"

namespace gridlane {

/// Asks for all ladders that run or are announced, without their opponents.
struct LadderSyncAllRequest {
    std::string inventoryItemChecksum{};
    GET_REQUEST(LadderSyncAllRequest, "api/ladder/sync/?inventoryItemChecksum={inventoryItemChecksum}",
                LadderSyncAllResponseDto, inventoryItemChecksum)
};

/// Asks for one ladder, with its opponents and packs.
struct LadderSyncRequest {
    GUID ladderId{};
    GET_REQUEST(LadderSyncRequest, "api/game/laddersync_v2/{ladderId}", LadderSyncResponseDto, ladderId)
};

/// Plays a match on the next rung, for a game that has no replays.
struct ResolveLadderMatchRequest {
    GUID ladderId{};
    std::vector<GUID> cardRecordIds{};  // in the order of the races
    POST_REQUEST(ResolveLadderMatchRequest, "api/game/resolveladdermatch", LadderResolveMatchResponseDto, ladderId,
                 cardRecordIds)
};

/// Uses up an attempt, and the items that the rung costs if they aren't paid yet, plays the match and brings its
/// prizes, all at once.
struct ResolveLadderRungRequest {
    GUID ladderId{};
    std::vector<GUID> cardRecordIds{};
    int rungId = 0;  // the rung's index
    POST_REQUEST(ResolveLadderRungRequest, "api/game/resolveladdermatch_v2", LadderResolveMatchResponseDto, ladderId,
                 cardRecordIds, rungId)
};

struct ResetLadderTicketsRequest {
    GUID ladderId{};
    POST_REQUEST(ResetLadderTicketsRequest, "api/game/resetladdertickets", ResetLadderTicketsResponseDto, ladderId)
};

}  // namespace gridlane
