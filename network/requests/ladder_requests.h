// The ladders: what is on, a match on one of their rungs, and more attempts.
#pragma once

#include <vector>

#include "contracts/network/request.h"
#include "network/records/card_records.h"
#include "network/records/inventory_records.h"
#include "network/records/ladder_records.h"
#include "network/records/match_records.h"
#include "network/records/prize_records.h"

namespace gridlane {

/// All that run or are announced, without their opponents.
struct LadderSyncAllRequest {
    std::string inventoryItemChecksum{};
    GET_REQUEST(LadderSyncAllRequest, "api/ladder/sync/?inventoryItemChecksum={inventoryItemChecksum}",
                LadderSyncAllResponseDto, inventoryItemChecksum)
};

/// One, with its opponents and packs.
struct LadderSyncRequest {
    GUID ladderId{};
    GET_REQUEST(LadderSyncRequest, "api/game/laddersync_v2/{ladderId}", LadderSyncResponseDto, ladderId)
};

/// On the next rung, from a game without replays.
struct ResolveLadderMatchRequest {
    GUID ladderId{};
    std::vector<GUID> cardRecordIds{};  // in the order of the races
    POST_REQUEST(ResolveLadderMatchRequest, "api/game/resolveladdermatch", LadderResolveMatchResponseDto, ladderId,
                 cardRecordIds)
};

/// Takes an attempt and unpaid items, plays the match and brings its prizes, all at once.
struct ResolveLadderRungRequest {
    GUID ladderId{};
    std::vector<GUID> cardRecordIds{};
    int rungId = 0;  // its index
    POST_REQUEST(ResolveLadderRungRequest, "api/game/resolveladdermatch_v2", LadderResolveMatchResponseDto, ladderId,
                 cardRecordIds, rungId)
};

struct ResetLadderTicketsRequest {
    GUID ladderId{};
    POST_REQUEST(ResetLadderTicketsRequest, "api/game/resetladdertickets", ResetLadderTicketsResponseDto, ladderId)
};

}  // namespace gridlane
