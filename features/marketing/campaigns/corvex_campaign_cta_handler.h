// Opens what the button of a message leads to.
#pragma once

#include <string>

#include "features/marketing/campaign_server/campaign_details.h"

namespace gridlane {

struct CorvexCampaignCTAHandler {
    /// A button for a place in the game opens no web page.
    static void OpenCTATarget(CampaignCta type, const std::string& target);
    /// Opens a web page or a place in the game, depending on how the address begins. Any other address opens nothing:
    /// messages come from outside, and must not open files.
    static void OpenUrl(const std::string& url);
};

}  // namespace gridlane
