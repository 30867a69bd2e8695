// Remembers whether the player allows adverts that are chosen by what they do.
#pragma once

#include "contracts/consent/targeted_ads_consent.h"
#include "foundation/injectable.h"

namespace gridlane {

class ITargetedAdsHelper : public IInjectable {
public:
    virtual void DontLimitDateUse() = 0;
    virtual void LimitDataUse() = 0;
    virtual void SetConsent(TargetedAdsConsent consent) = 0;
    virtual TargetedAdsConsent Consent() const = 0;
};

}  // namespace gridlane
