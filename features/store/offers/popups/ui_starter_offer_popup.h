// The popup that presents the starter offer for real money on the home screen, once.
#pragma once

#include <string>

#include "engine/ui/label.h"
#include "features/store/offers/popups/ui_offer_popups.h"

namespace gridlane {

/// It stays open behind the payment and the pack's opening, and closes when these have ended, with or without success.
class UIStarterOfferPopup : public UIOfferPopupBase {
    DESCRIBE(UIStarterOfferPopup, UIOfferPopupBase, m_packMultiplierText, m_discountPercentageText, m_goldContentText,
             m_cashContentText, m_slotsContentText, m_priceText, m_waitButton, OnPurchaseClicked)
public:
    void OnWillTransitionIn() override;

protected:
    void ShowOffer() override;

private:
    void OnPaid(std::string product);
    void OnPurchaseClicked();

    Ref<Label> m_packMultiplierText, m_discountPercentageText;
    Ref<Label> m_goldContentText, m_cashContentText, m_slotsContentText, m_priceText;
    Ref<SceneObject> m_waitButton;  // takes the place of the price once that is paid
};

}  // namespace gridlane
