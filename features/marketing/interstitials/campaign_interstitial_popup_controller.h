// Fills the popup of one message, and acts on its two buttons.
#pragma once

#include <memory>

#include "features/marketing/campaigns/corvex_campaign_details.h"
#include "features/marketing/interstitials/ui_interstitial_popup.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class CampaignInterstitialPopupController : public Object, public IUIGenericPopupController<UIInterstitialPopup> {
public:
    /// The image may be null. The player can't dismiss the popup during its first `closeDelay` seconds.
    CampaignInterstitialPopupController(CampaignMessage message, std::shared_ptr<Texture> image, float closeDelay)
        : m_campaignDetails(std::move(message)),
          m_image(std::move(image)),
          m_timeToWaitUntilPopupCanBeClosedInSeconds(closeDelay) {}

    void RefreshUI(UIInterstitialPopup& popup) override;
    bool MayBeDismissed() const { return SecondsOpen() > m_timeToWaitUntilPopupCanBeClosedInSeconds; }
    void OnCTAButtonClicked(UIInterstitialPopup& popup) const;
    void OnDismissButtonClicked(UIInterstitialPopup& popup) const;

private:
    void Close(UIInterstitialPopup& popup, const std::string& action) const;
    double SecondsOpen() const;

    CampaignMessage m_campaignDetails;
    std::shared_ptr<Texture> m_image;
    float m_timeToWaitUntilPopupCanBeClosedInSeconds;
    double m_openTime = 0;
};

}  // namespace gridlane
