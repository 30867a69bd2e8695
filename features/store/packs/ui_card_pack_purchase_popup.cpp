/*
 * Runs the popup in which a pack is confirmed, bought and opened. UICardPackPurchasePopupBase
 * leaves the decisions to the controller that it gets as its parameter: the controller fills the
 * popup on a refresh, is asked to open the pack once the popup is in place, and hears about offers
 * and about the last card. The room shows the cards, and its Closed event ends the popup.
 * UICardPackConfirmationPopup is simpler: it takes a pack, sells it without an offer and closes
 * once it is paid.
 */
#include "features/store/packs/ui_card_pack_purchase_popup.h"

#include <string>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/store/offers/offer_data.h"
#include "features/store/opening/ui_pack_opening_room.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/packs/ui_card_pack.h"
#include "features/store/purchase/store_item.h"
#include "features/store/purchase/ui_store_item_purchase_buttons.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

DESCRIBED(UICardPackPurchasePopupBase)
DESCRIBED(UICardPackPurchasePopup)
DESCRIBED(UICardPackConfirmationPopup)

void UICardPackPurchasePopupBase::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_controller = parameter.Share<CardPackPopupPurchaseController>();
    // Share gives null when the parameter isn't such a controller. Nothing below can work without
    // one.
    if (!m_controller) {
        DebugUtils::LogError(this, "A pack's popup needs a controller");
        ClosePopup();
        return;
    }
    m_controller->RefreshUI(*this);
}

void UICardPackPurchasePopupBase::SetupConfirmation(bool show, const std::shared_ptr<CardPackData>& pack,
                                                    const std::shared_ptr<OfferData>& offer) {
    m_confirmation->SetActive(show);
    // Set only while the confirmation shows an offer that can run out. The same pointer tells
    // UpdateCallback whether there is a countdown to write.
    m_runningOffer = show && offer && !offer->IsPermanentOffer() ? offer : nullptr;
    m_countdownLabel->Owner().SetActive(m_runningOffer != nullptr);
    if (!m_controller->IsPreviewPack()) {  // what shows a preview may have withdrawn the ways out
        Route(EnumValue(show ? UIEventCode::TopBar_Show : UIEventCode::TopBar_Hide));
    }
    if (show) {
        m_cardPack->Setup(pack);
    }
}

void UICardPackPurchasePopupBase::UpdateCallback() {
    if (!m_runningOffer) {
        return;
    }
    const IPlayerOfferService& offers = *Game::Find<IPlayerOfferService>();
    std::string time;
    // Writes into the string that it is given. The time left is measured against the server's
    // clock, not the device's.
    TimeUtils::BuildLocalisedDateTimeText(
        time, m_runningOffer->GetOfferExpiryOrWhenAvailableDateTime(offers) - Game::ServerTime());
    // With 3 claims left, "3x" goes into the localised text, and the time follows after the dot.
    m_countdownLabel->SetText(
        Localisation::LocaliseFormat("FLEXIBLE_OFFERS_REMAINING", Format("{0}x", m_runningOffer->ClaimsLeft(offers))) +
        " · " + time);
}

UIStoreItemPurchaseButtons& UICardPackPurchasePopupBase::PurchaseButtons() const {
    return *m_purchaseButtons;
}

void UICardPackPurchasePopupBase::OpenPack(const std::shared_ptr<CardPackData>& pack, const CardRecordList& cards) {
    m_room->OpenPack(pack, cards);
}

void UICardPackPurchasePopupBase::OnCardPackConsumed() {
    // Runs after each card but acts only when none is left. OnPackEnded calls it once more, so
    // after a pack with cards the controller can be told twice and OnAllCardsSeen has to bear
    // that.
    if (m_room->AllCardsConsumed()) {
        m_controller->OnAllCardsSeen();
        Route(UIEventCode::TopBar_Show);
    }
}

void UICardPackPurchasePopupBase::OnPackEnded() {
    OnCardPackConsumed();  // an empty pack ends without any card
    ClosePopup();
}

bool UICardPackPurchasePopupBase::MayBeLeft() const {
    // Without a controller the popup can be left, so the one that OnRefreshContent turns away
    // doesn't get stuck.
    return !m_controller || !m_controller->IsCardPackOpeningInProgress();
}

void UICardPackPurchasePopupBase::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    Listen({GameEventCode::PlayerOffers_OfferExpired}, &UICardPackPurchasePopupBase::OnOfferExpired);
    Listen({GameEventCode::PlayerOffers_OfferTriggered}, &UICardPackPurchasePopupBase::OnOfferTriggered);
    Listen({UIEventCode::CardPack_CardConsumed}, &UICardPackPurchasePopupBase::OnCardPackConsumed);
    m_room->Closed.Add(this, &UICardPackPurchasePopupBase::OnPackEnded);
}

void UICardPackPurchasePopupBase::OnHasTransitionedIn() {
    PopupBase::OnHasTransitionedIn();
    // The controller is null if the last refresh had a wrong parameter.
    if (m_controller) {
        StartRoutine(OpenPackIfNeeded());
    }
}

Routine UICardPackPurchasePopupBase::OpenPackIfNeeded() {
    // Holds the pack back only while a CardAwardScreen is on top and still moving in. With another
    // screen there, or none, it goes on at once.
    AWAIT(Until([this] {
        Ref<ScreenBase> top = m_screenManager->TopScreen();
        return !top || top->Owner().Name() != "CardAwardScreen" || top->HasTransitionedIn();
    }));
    m_controller->OpenCardPack(*this);
}

void UICardPackPurchasePopupBase::OnWillTransitionOut() {
    // Ends a wait in OpenPackIfNeeded that is still running; otherwise the pack could open while
    // the popup leaves.
    StopAllRoutines();
    PopupBase::OnWillTransitionOut();
}

void UICardPackPurchasePopupBase::OnOfferExpired(OfferData& offer) {
    // Offers aren't filtered here, so the controller may hear of one that this popup doesn't show.
    m_controller->OnOfferExpired(*this, &offer);
}

void UICardPackPurchasePopupBase::OnOfferTriggered(const OfferTriggeredData& triggered) {
    m_controller->OnOfferTriggered(*this, *triggered.offer);
}

void UICardPackConfirmationPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    auto pack = parameter.Share<CardPackData>();
    if (!pack) {
        DebugUtils::LogError(this, "UICardPackConfirmationPopup.OnRefreshContent expected to receive a CardPackData!");
        return;
    }
    m_cardPack->Setup(pack);
    // The payment may finish after the popup has gone, so the callback that closes it is tied to
    // its lifetime.
    m_purchaseButtons->Sell(std::make_shared<StoreSingleItem>(pack, nullptr, "Store"),
                            {.paid = WhileAlive(this, [this] { ClosePopup(); })});
}

}  // namespace gridlane
