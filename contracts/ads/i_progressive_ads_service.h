// Prizes that grow with each advertisement watched.
#pragma once

#include "contracts/cards/car_types.h"
#include "foundation/injectable.h"

namespace gridlane {

class IProgressiveAdsService : public IInjectable {
public:
    virtual bool IsClaimInProgress() const = 0;
    virtual CardUpgradeType ProgressiveAdsUpgradeType() const = 0;
};

}  // namespace gridlane
