// Keeps what the player decided about advertising that follows them.
#pragma once

#include "foundation/injectable.h"
#include "platform/services/targeted_ads_consent.h"

namespace gridlane {

class ITargetedAdsHelper : public IInjectable {
public:
    virtual void DontLimitDateUse() = 0;
    virtual void LimitDataUse() = 0;
    virtual void SetConsent(TargetedAdsConsent consent) = 0;
    virtual TargetedAdsConsent Consent() const = 0;
};

}  // namespace gridlane
