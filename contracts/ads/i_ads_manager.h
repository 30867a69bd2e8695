// Advertisements that the player chooses to watch.
#pragma once

#include <functional>
#include <string>

#include "engine/core/enum_type.h"
#include "foundation/injectable.h"

namespace gridlane {

/// Where in the game an advert is shown. Current and None aren't places: they only say which place is suppressed.
NAMED_ENUM(AdZone, int, Current = -2, None, Default, HomeScreen, AfterRace, RewardSoft, RewardHard, RewardTickets)

inline constexpr char kPopupNoAdsAvailableLocalisationKey[] = "POP_UP_NO_REWARDED_ADS_AVAILABLE";
inline constexpr char kPopupAdWasInterruptedLocalisationKey[] = "POPUP_AD_WAS_INTERRUPTED";

using AdErrorCallback = std::function<void(int code, const std::string& message)>;

class IAdsManager : public IInjectable {
public:
    /// Returns whether the advert is on the screen now. It ends exactly once, which may be within this call: with
    /// `adErrorCallback` if it can't be shown, and otherwise with whether it has earned its reward.
    virtual bool ShowAd(AdZone adZone, std::function<void()> onAdClosedCallback,
                        std::function<void(bool)> onIncentivePerformedCallback, AdErrorCallback adErrorCallback) = 0;
    virtual bool IsAdCached(AdZone adZone) const = 0;
};

}  // namespace gridlane
