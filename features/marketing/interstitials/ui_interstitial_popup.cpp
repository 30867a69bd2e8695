#include "features/marketing/interstitials/ui_interstitial_popup.h"

#include "contracts/game/game.h"
#include "engine/program/clock.h"
#include "features/marketing/campaigns/corvex_campaign_cta_handler.h"
#include "features/marketing/interstitials/campaign_interstitial_analytics_handler.h"

namespace gridlane {

DESCRIBED(UIInterstitialPopup)

namespace {

void Report(CampaignInterstitialAnalyticsHandler analytic) {
    Game::Find<IAnalyticsService>()->SendAnalytic(analytic);
}

}  // namespace

void UIInterstitialPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    const auto* content = parameter.As<Content>();
    if (!content) {
        ClosePopup();
        return;
    }
    m_content = *content;
    const CorvexCampaignDetails& message = *m_content.message;
    if (!message.Header.empty()) {
        m_headerText->SetText(message.Header);
    }
    if (m_content.image) {
        m_primaryImage->SetTexture(m_content.image);
    }
    m_messageText->SetText(message.Message);
    m_ctaButton->SetActive(message.CallToActionType != CampaignCta::None);
    m_linkButtonText->SetText(message.LinkButtonText);
    m_openTime = Clock::RealTime();
    Report(CampaignInterstitialAnalyticsHandler(message));
}

void UIInterstitialPopup::OnCTAButtonClicked() {
    CloseWith("CTAClicked");
    CorvexCampaignCTAHandler::OpenCTATarget(m_content.message->CallToActionType, m_content.message->CallToActionString);
}

void UIInterstitialPopup::OnDismissButtonClicked() {
    if (MayBeLeft()) {
        CloseWith("Dismissed");
    }
}

void UIInterstitialPopup::CloseWith(const std::string& action) {
    Report({*m_content.message, action, SecondsOpen()});
    ClosePopup();
}

double UIInterstitialPopup::SecondsOpen() const {
    return Clock::RealTime() - m_openTime;
}

}  // namespace gridlane
