// A card upgrade for watching an advertisement.
#pragma once

#include "contracts/ads/i_ads_manager.h"

namespace gridlane {

class IRewardedAdsService : public IInjectable {
public:
    /// Shows an advert, and calls one of the three: it was watched to its end, closed early, or couldn't be shown.
    virtual void ShowAd(std::function<void()> incentivePerformedCallback, std::function<void()> adClosedCallback,
                        AdErrorCallback adErrorCallback) = 0;
    virtual int MaxRewardedAdUpgradeCost() const = 0;
};

}  // namespace gridlane
