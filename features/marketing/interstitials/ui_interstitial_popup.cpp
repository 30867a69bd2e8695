/*
 * Shows a campaign message, but leaves the decisions to the controller that arrives as its
 * parameter. On refresh the popup passes itself to the controller, which fills it through the
 * setters; later the buttons and the question whether it may be left go to the same controller.
 */
#include "features/marketing/interstitials/ui_interstitial_popup.h"

#include "features/marketing/interstitials/campaign_interstitial_popup_controller.h"

namespace gridlane {

DESCRIBED(UIInterstitialPopup)

void UIInterstitialPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_controller = parameter.Share<CampaignInterstitialPopupController>();
    if (m_controller) {
        m_controller->RefreshUI(*this);
    } else {
        // Without a controller there is nothing to show, so the popup closes itself.
        ClosePopup();
    }
}

void UIInterstitialPopup::SetHeaderText(const std::string& text) {
    if (!text.empty()) {
        m_headerText->SetText(text);
    }
}

void UIInterstitialPopup::SetImage(const std::shared_ptr<Texture>& image) {
    if (image) {
        m_primaryImage->SetTexture(image);
    }
}

bool UIInterstitialPopup::MayBeLeft() const {
    // A popup without a controller may be left at once, as no delay is known for it.
    return !m_controller || m_controller->MayBeDismissed();
}

void UIInterstitialPopup::OnCTAButtonClicked() {
    m_controller->OnCTAButtonClicked(*this);
}

void UIInterstitialPopup::OnDismissButtonClicked() {
    m_controller->OnDismissButtonClicked(*this);
}

}  // namespace gridlane
