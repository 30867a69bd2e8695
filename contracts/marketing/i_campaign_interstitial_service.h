// News that pops up over the home screen.
#pragma once

#include "foundation/injectable.h"

namespace gridlane {

class ICampaignInterstitialService : public IInjectable {
public:
    /// Whether all messages have been shown. Offers wait for that.
    virtual bool HaveInterstitialsBeenDisplayed() const = 0;
};

}  // namespace gridlane
