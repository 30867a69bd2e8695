#include "features/events/match/ui_event_ticket_confirmation_popup.h"

#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/ui/ui_event_code.h"
#include "features/store/products_utils.h"
#include "match/events/event_gl.h"
#include "match/events/event_player_data.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(UIEventTicketConfirmationPopup)

namespace {
constexpr CurrencyAmount kPrice{EventTickets::kTicketCostCurrencyType, EventTickets::kTicketsCost};
}

void UIEventTicketConfirmationPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_eventGL = parameter.Share<EventGL>();
    UpdateNextOneLabel();
    m_buyButtonLabel->SetText(Localisation::LocaliseFormat("EVENT_TICKET_PURCHASE_CONFIRMATION_BUY_BUTTON",
                                                           EventTickets::kTicketsQuantity, kPrice.Symbol(),
                                                           EventTickets::kTicketsCost));
}

void UIEventTicketConfirmationPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    Listen({GameEventCode::Events_NumTicketsChanged}, &UIEventTicketConfirmationPopup::OnTicketsRefreshed);
    Listen({GameEventCode::Events_EventFinished}, &UIEventTicketConfirmationPopup::OnEventFinished);
}

void UIEventTicketConfirmationPopup::UpdateNextOneLabel() {
    if (m_eventGL) {
        m_nextOneLabel->SetText(Localisation::LocaliseFormat(
            "EVENT_TICKET_PURCHASE_CONFIRMATION_NEXT_ONE",
            TimeUtils::BuildTimeText(m_eventModeManager->GetTimeUntilNextTicket(m_eventGL->Id()))));
    }
}

void UIEventTicketConfirmationPopup::OnTicketsRefreshed(EventPlayerData& player) {
    if (m_eventGL && player.m_eventId == m_eventGL->Id()) {
        ClosePopup();
    }
}

void UIEventTicketConfirmationPopup::OnEventFinished(EventGL& ended) {
    if (m_eventGL && ended.Id() == m_eventGL->Id()) {
        ClosePopup();
    }
}

void UIEventTicketConfirmationPopup::OnBuyClicked() {
    if (m_eventGL && !m_purchaseStarted &&
        ProductsUtils::CanAffordOrShowStore(*m_screenManager, *m_currencyService, kPrice)) {
        m_purchaseStarted = true;
        Route(UIEventCode::Events_BuyTickets, m_eventGL->Id());
        ClosePopup();
    }
}

}  // namespace gridlane
