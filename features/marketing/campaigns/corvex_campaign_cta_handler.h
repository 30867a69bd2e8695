// Opens what the button of a message leads to.
#pragma once

#include <string>

#include "features/marketing/campaign_server/campaign_details.h"

namespace gridlane {

struct CorvexCampaignCTAHandler {
    /// A target that doesn't fit its type opens nothing: messages come from outside, and must not open files.
    static void OpenCTATarget(CampaignCta type, const std::string& target);
    /// Opens a web page or a place in the game, depending on how the address begins.
    static void OpenUrl(const std::string& url);
};

}  // namespace gridlane
