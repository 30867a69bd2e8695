// The rewards for adverts that were watched. A part is named by PartName.
#pragma once

#include "contracts/network/request.h"
#include "network/records/boot_sync_records.h"
#include "network/records/rewarded_ad_records.h"

namespace gridlane {

/// Fills a pip of the video bonus, or collects it once all are full.
struct VideoBonusRequest {
    POST_REQUEST(VideoBonusRequest, "api/user/ads", AdsDto)
};

/// Fills all pips, and ends the wait.
struct DebugUnlockAdBonusRequest {
    POST_REQUEST(DebugUnlockAdBonusRequest, "debug/api/user/unlockadbonus", AdsDto)
};

/// The upgrade that is offered after matches.
struct RewardedAdRequest {
    GUID cardRecordId{};
    std::string part{};
    POST_REQUEST(RewardedAdRequest, "api/game/rewardedAd", RewardedAdResponseDto, cardRecordId, part)
};

struct RewardedAdListRequest {
    std::string listId{};
    std::optional<GUID> cardRecordId{};  // these two for the ladder of upgrades
    std::optional<std::string> part{};
    std::string rungBeingClaimed{};  // a number, from 0
    POST_REQUEST(RewardedAdListRequest, "api/game/rewardedadlist", RewardedAdListResponseDto, listId, cardRecordId,
                 part, rungBeingClaimed)
};

}  // namespace gridlane
