// The starter offer for real money, as the home screen presents it once.
#pragma once

#include "engine/ui/label.h"
#include "features/store/offers/popups/ui_offer_popups.h"

namespace gridlane {

/// It stays behind the payment and the opening, and closes when these are over, however they end.
class UIStarterOfferPopup : public UIOfferPopupBase {
    DESCRIBE(UIStarterOfferPopup, UIOfferPopupBase, m_packMultiplierText, m_discountPercentageText, m_goldContentText,
             m_cashContentText, m_slotsContentText, m_priceText, OnPurchaseClicked)
protected:
    void ShowOffer() override;
    bool ShouldClosePopup() const override;

private:
    void OnPurchaseClicked();

    Ref<Label> m_packMultiplierText, m_discountPercentageText;
    Ref<Label> m_goldContentText, m_cashContentText, m_slotsContentText, m_priceText;
};

}  // namespace gridlane
