// A card upgrade for watching an advertisement.
#pragma once

#include <functional>
#include <string>

#include "foundation/injectable.h"

namespace gridlane {

class IRewardedAdsService : public IInjectable {
public:
    virtual void ShowAd(std::function<void(bool)> incentivePerformedCallback, std::function<void()> adClosedCallback,
                        std::function<void(int, const std::string&)> adErrorCallback) = 0;
    virtual int MaxRewardedAdUpgradeCost() const = 0;
};

}  // namespace gridlane
