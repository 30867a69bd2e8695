/*
 * Shows how long a wait has left and what ending it costs now. The offer's type supplies the
 * texts, the finishing time, the price and the event that ends the wait, so the popup itself
 * doesn't distinguish fuse from service. OnRefreshContent must store the offer before the other
 * methods have anything to work with.
 */
#include "features/card_care/information/ui_speed_up_confirmation_popup.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/player/currency_amount.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "features/card_care/information/speed_up_popup_types.h"
#include "features/card_care/price_text.h"
#include "features/store/products_utils.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(UISpeedUpConfirmationPopup)

void UISpeedUpConfirmationPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    const auto* offer = parameter.As<SpeedUpOffer>();
    if (!offer) {
        return;
    }
    m_offer = *offer;
    m_headerText->SetText(m_offer.type->GetHeaderText());
    m_headerText->Owner().SetActive(!m_headerText->Text().empty());
    m_finishNowText->SetText(m_offer.type->GetFinishNowText());
    // Fills in the time and price at once, so the popup doesn't open with old texts.
    UpdateCallback();
}

void UISpeedUpConfirmationPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    if (m_offer.type) {
        Listen({EnumValue(m_offer.type->CompletionEvent())}, &UISpeedUpConfirmationPopup::OnCompleted);
    }
    Listen({GameEventCode::PlayerDeck_ReceivedDeck}, &PopupBase::ClosePopup);  // the popup beneath closes as well
}

void UISpeedUpConfirmationPopup::UpdateCallback() {
    if (!m_offer.type) {
        return;
    }
    // One reading of the clock serves both the time left and the price, so they agree.
    DateTime now = Game::ServerTime();
    std::string timeLeft = TimeUtils::BuildTimeText(m_offer.type->GetCompletionTime() - now);
    // Under a header the bare time is enough; without one, the time is put into a full phrase.
    bool isExplained = !m_headerText->Text().empty();
    m_finishesInText->SetText(isExplained ? timeLeft : Localisation::LocaliseFormat("SPEED_UP_FINISHES_IN", timeLeft));
    m_buyButtonText->SetText(PriceText(m_offer.type->GetCurrencyCost(now)));
}

void UISpeedUpConfirmationPopup::OnBuyClicked() {
    // Worked out again at the click, since the cost depends on the time. If the player can't pay,
    // the popup stays open.
    CurrencyAmount price = m_offer.type->GetCurrencyCost(Game::ServerTime());
    if (!ProductsUtils::CanAffordOrShowStore(*m_screenManager, *m_currencyService, price)) {
        return;
    }
    const std::shared_ptr<CardRecord>& card = m_offer.cardRecord;
    // Must come before ClosePopup: the opener compares this pointer with the popup it remembered,
    // and reads the offer's type from it.
    Route(UIEventCode::Popup_SpeedUp, this);
    Route(UIEventCode::Card_FuseDelivered,
          CardFuseDeliveredData{card, card->FuseUpgradePart(), "Expedited", price.quantity});
    ClosePopup();
}

void UISpeedUpConfirmationPopup::OnCompleted(const std::shared_ptr<CardRecord>& card) {
    // The event may concern another card. Records are compared by pointer, so only the same
    // CardRecord object closes the popup.
    if (card == m_offer.cardRecord) {
        ClosePopup();
    }
}

}  // namespace gridlane
