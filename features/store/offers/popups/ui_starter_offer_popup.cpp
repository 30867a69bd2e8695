/*
 * Shows the starter offer's contents and price and starts its purchase. Real-money offers go
 * through the base's Buy, with this popup staying open until a callback closes it; other offers
 * are handed to a separate sale popup. In both cases the popup that takes over is reported by name
 * as waiting to close. When the store reports the payment as complete, the price gives way to the
 * wait button.
 */
#include "features/store/offers/popups/ui_starter_offer_popup.h"

#include <map>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/marketing/popup_state_report.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/store/offers/offer_analytics.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/products_utils.h"
#include "features/store/purchase/purchase_popups.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIStarterOfferPopup)

namespace {

/// The value of what the player gets, in percent of what that money usually buys.
int ValueOf(const std::string& productId) {
    static const std::map<std::string, int> kValues{
        {"special_offer_049", 450}, {"special_offer_050", 350}, {"special_offer_051", 300}, {"special_offer_052", 200},
        {"special_offer_053", 150}, {"special_offer_074", 850}, {"special_offer_075", 750}};
    // Products not in the table count as 100: special_offer_050 gives 350, while special_offer_001
    // gives 100.
    auto value = kValues.find(productId);
    return value == kValues.end() ? 100 : value->second;
}

void ReportWaitingFor(const std::string& popup) {
    Route(UIEventCode::Interstitials_ReportOptionalPopupStatus, PopupStateReport{popup, PopupState::WaitingToClose});
}

}  // namespace

void UIStarterOfferPopup::OnWillTransitionIn() {
    UIOfferPopupBase::OnWillTransitionIn();
    Listen({GameEventCode::Products_StorePurchaseComplete}, &UIStarterOfferPopup::OnPaid);
}

void UIStarterOfferPopup::ShowOffer() {
    // The amounts are read from a copy that includes the offer's data, as the plain pack doesn't
    // carry what the offer changes.
    std::shared_ptr<CardPackData> sold = m_cardPackData->CloneWithOfferData(*m_offerData);
    m_packMultiplierText->SetText(Format("x{0}", sold->Multiplier()));
    m_discountPercentageText->SetText(Localisation::LocaliseFormat("PERCENT", ValueOf(m_offerData->ProductId())));
    UIUtils::SetText(m_goldContentText, sold->GoldReward());
    UIUtils::SetText(m_cashContentText, sold->CashReward());
    UIUtils::SetText(m_slotsContentText, sold->FreeSlotsReward());
    m_priceText->SetText(m_offerData->FormattedPrice());
}

/// A tap on the button that waits says that the pack takes longer.
void UIStarterOfferPopup::OnPaid(std::string product) {
    // Payments for other products raise the same event and must leave the price visible.
    if (ProductsUtils::IsObjectThisOfferIAPString(m_offerData.get(), product)) {
        m_priceText->Owner().Parent()->SetActive(false);
        m_waitButton->SetActive(true);
    }
}

void UIStarterOfferPopup::OnPurchaseClicked() {
    // A real-money offer that isn't valid closes the popup before anything is reported or bought.
    if (m_offerData->IsIAPOffer() && !m_offerData->IsValidIAPOffer()) {
        CloseOnce();
        return;
    }
    Route(AnalyticsEventCode::Generic_Event,
          std::make_shared<OfferViewedAnalytic>(*m_offerData, OfferViewedAnalytic::kOfferViewLocation_Interstitial));
    if (m_offerData->IsIAPOffer()) {
        ReportWaitingFor(TemplateNameOf<UIPurchaseFlowPopup>());
        // Free is only a placeholder here, since Buy marks the request as a real-money one. The
        // failure text is dropped; a failure just closes the popup.
        Buy(CurrencyType::Free, "Store", WhileAlive(this, [this](const std::string&) { CloseOnce(); }));
    } else {
        // This only sets a flag, so the pack and the offer can still be used on the next line.
        CloseOnce();
        ReportWaitingFor(CardPackPopupPurchaseControllerFactory::OpenSale(m_cardPackData, m_offerData, "Store"));
    }
}

}  // namespace gridlane
