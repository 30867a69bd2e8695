// Asks for the player's whole state, at each start of the game.
#pragma once

#include "contracts/network/request.h"
#include "network/records/boot_sync_records.h"

namespace gridlane {

struct BootSyncRequest {
    std::string deckHash{};  // the hash of the cards that the device has stored
    GET_REQUEST(BootSyncRequest, "api/game/v3/sync/{deckHash}", GameSyncResponseDto, deckHash)
};

}  // namespace gridlane
