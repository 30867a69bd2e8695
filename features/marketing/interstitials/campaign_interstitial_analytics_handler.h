// What analytics hears of a piece of news over the home screen.
#pragma once

#include "contracts/analytics/plain_analytic.h"
#include "engine/core/format.h"
#include "features/marketing/campaigns/corvex_campaign_details.h"

namespace gridlane {

class CampaignInterstitialAnalyticsHandler : public PlainAnalytic {
public:
    /// It has come up.
    explicit CampaignInterstitialAnalyticsHandler(const CorvexCampaignDetails& message)
        : PlainAnalytic(
              "Interstitial.PopUp",
              {{"ID", message.ID},
               {"DeepLink", message.CallToActionType == CampaignCta::Deeplink ? message.CallToActionString : ""}}) {}
    /// One of its buttons has closed it.
    CampaignInterstitialAnalyticsHandler(const CorvexCampaignDetails& message, const std::string& action,
                                         double seconds)
        : PlainAnalytic("Interstitial.Closed",
                        {{"ID", message.ID}, {"Action", action}, {"TimeTaken", Format("{0:N2}", seconds)}}) {}
};

}  // namespace gridlane
