// A message as the inbox and the popups over the home screen show it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/object.h"
#include "features/marketing/campaign_server/campaign_details.h"

namespace gridlane {

class CorvexCampaignDetails : public Object {
public:
    using CallToActionTypes = CampaignCta;

    CorvexCampaignDetails() = default;
    /// Takes the texts in the player's language.
    CorvexCampaignDetails(const CampaignDetails& details, bool isNew);

    /// In the form of the player's language.
    std::string Date() const;

    int Version = 0;
    std::string ID, Header, Message, LinkButtonText, PrimaryImageURL;
    bool IsMessageNew = false;  // true until the player has read it
    DateTime TimeActivated;     // by the device's clock
    CallToActionTypes CallToActionType = CallToActionTypes::None;
    std::string CallToActionString;
    std::string AnalyticsTitle;  // the English title
};

using CampaignMessage = std::shared_ptr<CorvexCampaignDetails>;
using CampaignMessages = std::vector<CampaignMessage>;

}  // namespace gridlane
