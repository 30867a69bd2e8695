// The video that earns a reward, for those who must tell the player how it has ended.
#pragma once

#include "contracts/ads/i_ads_manager.h"

namespace gridlane {

inline constexpr char kPopupNoAdsAvailableLocalisationKey[] = "POP_UP_NO_REWARDED_ADS_AVAILABLE";
inline constexpr char kPopupAdWasInterruptedLocalisationKey[] = "POPUP_AD_WAS_INTERRUPTED";

/// Exactly one of the two is called, also when there is no video to try.
void ShowRewardVideo(IAdsManager& ads, std::function<void(bool isRewarded)> ended, AdErrorCallback failed);

}  // namespace gridlane
