// Shows a video that earns a reward, for callers that must tell the player how it has ended.
#pragma once

#include "contracts/ads/i_ads_manager.h"

namespace gridlane {

inline constexpr char kPopupNoAdsAvailableLocalisationKey[] = "POP_UP_NO_REWARDED_ADS_AVAILABLE";
inline constexpr char kPopupAdWasInterruptedLocalisationKey[] = "POPUP_AD_WAS_INTERRUPTED";

/// Calls exactly one of the two callbacks, even when there is no video to show.
void ShowRewardVideo(IAdsManager& ads, std::function<void(bool isRewarded)> ended, AdErrorCallback failed);

}  // namespace gridlane
