/*
 * Fills a popup with one campaign message, and reports to analytics when it is shown and how it
 * was left. RefreshUI sets the time from which both the dismiss delay and the reported duration
 * are measured, so it has to run before a button is handled. Either button ends in Close, which
 * sends the report and then closes the popup.
 */
#include "features/marketing/interstitials/campaign_interstitial_popup_controller.h"

#include "contracts/game/game.h"
#include "engine/program/clock.h"
#include "features/marketing/campaigns/corvex_campaign_cta_handler.h"
#include "features/marketing/interstitials/campaign_interstitial_analytics_handler.h"

namespace gridlane {

namespace {

void Report(CampaignInterstitialAnalyticsHandler analytic) {
    Game::Find<IAnalyticsService>()->SendAnalytic(analytic);
}

}  // namespace

void CampaignInterstitialPopupController::RefreshUI(UIInterstitialPopup& popup) {
    const CorvexCampaignDetails& message = *m_campaignDetails;
    popup.SetHeaderText(message.Header);
    popup.SetMessageText(message.Message);
    popup.SetImage(m_image);
    popup.SetCTAButtonActive(message.CallToActionType != CampaignCta::None);
    popup.SetLinkButtonText(message.LinkButtonText);
    // Each refresh starts the time anew, and with it the delay.
    m_openTime = Clock::RealTime();
    Report(CampaignInterstitialAnalyticsHandler(message));
}

void CampaignInterstitialPopupController::OnCTAButtonClicked(UIInterstitialPopup& popup) const {
    // Unlike dismissing, following the message doesn't have to wait for the delay.
    Close(popup, "CTAClicked");
    CorvexCampaignCTAHandler::OpenCTATarget(m_campaignDetails->CallToActionType, m_campaignDetails->CallToActionString);
}

void CampaignInterstitialPopupController::OnDismissButtonClicked(UIInterstitialPopup& popup) const {
    // With a delay of 1, a tap after 0.4 seconds is ignored and not reported, while one after 1.2
    // seconds closes the popup.
    if (MayBeDismissed()) {
        Close(popup, "Dismissed");
    }
}

void CampaignInterstitialPopupController::Close(UIInterstitialPopup& popup, const std::string& action) const {
    Report({*m_campaignDetails, action, SecondsOpen()});
    popup.ClosePopup();
}

double CampaignInterstitialPopupController::SecondsOpen() const {
    return Clock::RealTime() - m_openTime;
}

}  // namespace gridlane
