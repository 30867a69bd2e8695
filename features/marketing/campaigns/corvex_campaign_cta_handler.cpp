/*
 * Turns a button's type and target into one action: a help question, a place in the game or a web
 * page. OpenCTATarget decides by the type and passes what is left to OpenUrl, which decides by the
 * address itself.
 */
#include "features/marketing/campaigns/corvex_campaign_cta_handler.h"

#include "contracts/game/game.h"
#include "contracts/marketing/i_deep_links_service.h"
#include "engine/program/desktop.h"
#include "features/marketing/links/deep_link_data.h"
#include "platform/services/corvex_support.h"
#include "platform/system_utils.h"

namespace gridlane {

void CorvexCampaignCTAHandler::OpenCTATarget(CampaignCta type, const std::string& target) {
    if (type == CampaignCta::Helpshift) {
        CorvexSupport::Get()->ShowFAQQuestion(target);
    } else if (type == CampaignCta::Deeplink ? SystemUtils::IsValidDeepLinkURL(target) : type != CampaignCta::None) {
        // A Deeplink gets here only with a valid deep link as its target. The remaining types get
        // here with any target, and OpenUrl drops those it doesn't know.
        OpenUrl(target);
    }
}

void CorvexCampaignCTAHandler::OpenUrl(const std::string& url) {
    if (SystemUtils::IsValidDeepLinkURL(url)) {
        auto link = std::make_shared<DeepLinkData>();
        link->SetupFromCrossPromo(url);
        Game::Find<IDeepLinksService>()->HandleDeepLink(link);
    } else if (url.starts_with("http://") || url.starts_with("https://")) {
        Desktop::Open(url);
    }
}

}  // namespace gridlane
