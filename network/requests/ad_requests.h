// Requests for the rewards of adverts that the player has watched. PartName gives the name of a part.
#pragma once

#include "contracts/network/request.h"
#include "network/records/boot_sync_records.h"
#include "network/records/rewarded_ad_records.h"

namespace gridlane {

/// Fills one mark of the video bonus, or collects the bonus once all marks are full.
struct VideoBonusRequest {
    POST_REQUEST(VideoBonusRequest, "api/user/ads", AdsDto)
};

/// Fills all marks, and ends the wait.
struct DebugUnlockAdBonusRequest {
    POST_REQUEST(DebugUnlockAdBonusRequest, "debug/api/user/unlockadbonus", AdsDto)
};

/// What adverts earn today.
struct AdRewardsRequest {
    GET_REQUEST(AdRewardsRequest, "api/user/adrewards", AdRewardsResponseDto)
};

/// Claims the upgrade that is offered after matches.
struct RewardedAdRequest {
    GUID cardRecordId{};
    std::string part{};
    POST_REQUEST(RewardedAdRequest, "api/game/rewardedAd", RewardedAdResponseDto, cardRecordId, part)
};

struct RewardedAdListRequest {
    std::string listId{};
    std::optional<GUID> cardRecordId{};  // only for the list whose prizes are upgrades, like `part`
    std::optional<std::string> part{};
    std::string rungBeingClaimed{};  // a number, counted from 0
    POST_REQUEST(RewardedAdListRequest, "api/game/rewardedadlist", RewardedAdListResponseDto, listId, cardRecordId,
                 part, rungBeingClaimed)
};

}  // namespace gridlane
