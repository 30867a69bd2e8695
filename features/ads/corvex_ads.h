#pragma once

#include "platform/corvex_singleton.h"

namespace gridlane {

/// The front of the advertising networks. There are none yet.
class CorvexAds : public CorvexSingleton<CorvexAds> {
    DESCRIBE(CorvexAds, CorvexSingleton<CorvexAds>)
public:
    /// Once the player has decided whether advertising may follow them.
    void Initialize(bool /*optOutOfPersonalizedAds*/) {}
    void OptOutOfPersonalizedAds(bool /*optOut*/) {}
};

}  // namespace gridlane
