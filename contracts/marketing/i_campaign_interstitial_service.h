// Messages that come up with the home screen.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class ICampaignInterstitialService : public IInjectable {
public:
    /// Offers wait for it.
    virtual bool HaveInterstitialsBeenDisplayed() const = 0;
};

}  // namespace gridlane
