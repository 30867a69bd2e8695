// What analytics hears of a message that pops up over the home screen.
#pragma once

#include "contracts/analytics/plain_analytic.h"
#include "engine/core/format.h"
#include "features/marketing/campaigns/corvex_campaign_details.h"

namespace gridlane {

class CampaignInterstitialAnalyticsHandler : public PlainAnalytic {
public:
    /// The event for a message that has popped up.
    explicit CampaignInterstitialAnalyticsHandler(const CorvexCampaignDetails& message)
        : PlainAnalytic(
              "Interstitial.PopUp",
              {{"ID", message.ID},
               {"DeepLink", message.CallToActionType == CampaignCta::Deeplink ? message.CallToActionString : ""}}) {}
    /// The event for a message that the player has closed by one of its buttons.
    CampaignInterstitialAnalyticsHandler(const CorvexCampaignDetails& message, const std::string& action,
                                         double seconds)
        : PlainAnalytic("Interstitial.Closed",
                        {{"ID", message.ID}, {"Action", action}, {"TimeTaken", Format("{0:N2}", seconds)}}) {}
};

}  // namespace gridlane
