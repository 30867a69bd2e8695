// Asks how far the player has come in the campaign, and unlocks the next location.
#pragma once

#include "contracts/network/request.h"
#include "network/records/campaign_records.h"

namespace gridlane {

struct CampaignProgressRequest {
    GET_REQUEST(CampaignProgressRequest, "api/campaignprogress", CampaignProgressResponseDto)
};

// Shares its answer type with the three debug requests below, so code that takes in the new
// campaign state can serve all four.
struct UnlockLocationRequest {
    GUID locationId{};
    POST_REQUEST(UnlockLocationRequest, "api/campaignprogress/unlocklocation", CampaignUnlockLocationResponseDto,
                 locationId)
};

// ---- For developers

struct DebugUnlockLocationRequest {
    // Same field as UnlockLocationRequest; just the path differs.
    GUID locationId{};
    POST_REQUEST(DebugUnlockLocationRequest, "debug/api/campaignprogress/unlockcampaignlocation",
                 CampaignUnlockLocationResponseDto, locationId)
};

// Takes a location and no match id, so it can't unlock a single match.
struct DebugUnlockAllMatchesRequest {
    GUID locationId{};
    POST_REQUEST(DebugUnlockAllMatchesRequest, "debug/api/campaignprogress/unlockallmatches",
                 CampaignUnlockLocationResponseDto, locationId)
};

// The answer has the unlock type although this request locks.
struct DebugLockLocationRequest {
    GUID locationId{};
    POST_REQUEST(DebugLockLocationRequest, "debug/api/campaignprogress/lockcampaignlocation",
                 CampaignUnlockLocationResponseDto, locationId)
};

}  // namespace gridlane
