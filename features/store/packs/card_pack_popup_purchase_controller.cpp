/*
 * Decides what the popup of a pack offers, which depends on whether the cards are known, the pack
 * is only previewed, or it is for sale. RefreshUI settles the offer and ShowConfirmation fills in
 * the popup and its buttons, which happens again when an offer expires or starts. If the cards are
 * known, OpenCardPack reports them and hands them to the popup. The factory picks the popup that
 * fits the pack and gives the controller its cards or its preview flag before the popup opens.
 */
#include "features/store/packs/card_pack_popup_purchase_controller.h"

#include <algorithm>

#include "cards/card_data.h"
#include "cards/card_record.h"
#include "cards/packs/i_pack_offer.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/game/game.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/item_handle.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/popup_until_gone.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/param.h"
#include "engine/core/while_alive.h"
#include "engine/program/main_thread.h"
#include "features/store/offers/offer_data.h"
#include "features/store/packs/ui_card_pack_purchase_popup.h"
#include "features/store/packs/ui_flexible_pack_purchase_popup.h"
#include "features/store/purchase/pack_purchase.h"
#include "features/store/purchase/store_item.h"
#include "features/store/purchase/ui_store_item_purchase_buttons.h"
#include "foundation/events/event_router.h"
#include "player/inventory/inventory_analytics.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

namespace {

// False when there is no top screen.
bool IsOnScreen(std::initializer_list<std::string_view> names) {
    Ref<ScreenBase> top = Game::Find<IScreenManager>()->TopScreen();
    return top && std::ranges::count(names, top->Owner().Name()) > 0;
}

}  // namespace

void CardPackPopupPurchaseController::RefreshUI(UICardPackPurchasePopupBase& popup) {
    bool isSelling = !m_cardPackCardRecords && !m_isPreviewPack;
    // Previews, openings and flexible packs keep the offer they were made with. For other packs on
    // one of these screens, the answer of the service replaces it, even if that is null.
    if (isSelling && !m_cardPackData->IsFlexiblePack() &&
        IsOnScreen({"HomeScreen", "CardPackStoreScreen", "StoreScreen"})) {
        m_offerData = Game::Find<IPlayerOfferService>()->GetAvailableOfferForCardPack(*m_cardPackData);
    }
    ShowConfirmation(popup);
}

void CardPackPopupPurchaseController::ShowConfirmation(UICardPackPurchasePopupBase& popup) const {
    popup.SetupConfirmation(!m_cardPackCardRecords, m_cardPackData, m_offerData);
    // A pack without a price of its own can be bought only through an offer, and that may be over.
    bool isForSale = m_offerData || (!CardPackUtils::IsFree(*m_cardPackData) && m_cardPackData->CanBePurchased());
    // With an offer, the price of the pack itself doesn't matter. Without one, the pack must be
    // purchasable and not free, or the buttons are cleared.
    if (m_isPreviewPack || m_cardPackCardRecords || !isForSale) {
        popup.PurchaseButtons().Reset();
    } else {
        // The payment may be settled after the popup has gone, and the callback refers to the
        // popup, so it runs only while that is alive.
        popup.PurchaseButtons().Sell(std::make_shared<StoreSingleItem>(m_cardPackData, m_offerData, m_origin.source),
                                     {.paid = WhileAlive(&popup, [&popup] { popup.ClosePopup(); })});
    }
}

void CardPackPopupPurchaseController::OnOfferExpired(UICardPackPurchasePopupBase& popup, const OfferData* offer) {
    // Offers are compared by address. The first check keeps a null `offer` from matching when
    // there is no offer here. Once the cards are known the offer stays, because OpenCardPack and
    // ReportCards still need its tag and bonus.
    if (m_offerData && m_offerData.get() == offer && !m_cardPackCardRecords) {
        m_offerData = nullptr;
        ShowConfirmation(popup);
    }
}

void CardPackPopupPurchaseController::OnOfferTriggered(UICardPackPurchasePopupBase& popup, const OfferData& offer) {
    // The signal may concern another pack, hence the comparison by GUID. An opening that has its
    // cards isn't disturbed.
    if (offer.CardPackGuid == m_cardPackData->Guid() && !m_cardPackCardRecords) {
        ShowConfirmation(popup);
    }
}

void CardPackPopupPurchaseController::OpenCardPack(UICardPackPurchasePopupBase& popup) const {
    if (!m_cardPackCardRecords) {
        return;
    }
    popup.SetupConfirmation(false, m_cardPackData, m_offerData);
    if (m_offerData) {
        // Must come before ReportCards, which passes this pack on to analytics.
        m_cardPackData->SetTag(m_offerData->Tag);
    }
    ReportCards();
    Route(UIEventCode::Screen_EnableInput, true);
    // With an offer, the popup gets a clone that includes the offer's data. The cards go in the
    // same order in which ReportCards has just reported them.
    popup.OpenPack(m_offerData ? m_cardPackData->CloneWithOfferData(*m_offerData) : m_cardPackData,
                   PackPurchase::InOrderOfReveal(*m_cardPackCardRecords));
}

void CardPackPopupPurchaseController::ReportCards() const {
    for (const std::shared_ptr<CardRecord>& card : PackPurchase::InOrderOfReveal(*m_cardPackCardRecords)) {
        // The cards are reported in the order of reveal, but their sources are listed in the
        // original order, so each card is looked up there. If the third card is revealed first,
        // its place is still 2 and it gets sourceOfEachCard[2].
        auto place =
            static_cast<size_t>(std::ranges::find(*m_cardPackCardRecords, card) - m_cardPackCardRecords->begin());
        // Cards beyond the end of the list fall back to the common source. With one entry that
        // applies from the second card on, and with an empty list to all of them.
        const std::string& source =
            place < m_origin.sourceOfEachCard.size() ? m_origin.sourceOfEachCard[place] : m_origin.source;
        Route(AnalyticsEventCode::Card_Get, CardGetData{m_cardPackData, "", &card->CardData(), source});
    }
    // Sent once for the whole pack, after the cards. Without an offer the list of bonus items is
    // empty.
    InventoryUtils::TrySendInventoryGainAnalytics(m_cardPackData.get(),
                                                  m_offerData ? m_offerData->Bonus().items : std::vector<ItemHandle>(),
                                                  m_origin.source, *Game::Find<IInventoryService>(), m_origin.more);
}

std::shared_ptr<CardPackPopupPurchaseController> CardPackPopupPurchaseControllerFactory::Construct(
    const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer, const std::string& sourceType,
    const std::vector<std::string>& sourceTypes, std::string& popupName, std::optional<CardRecordList> cards,
    const GenericAnalyticDataPackage& more) {
    // The name is set even when there is no pack, so callers must go by the returned pointer and
    // not by the name.
    popupName = pack && pack->IsFlexiblePack() ? TemplateNameOf<UIFlexiblePackPurchasePopup>()
                                               : TemplateNameOf<UICardPackPurchasePopup>();
    return pack ? std::make_shared<CardPackPopupPurchaseController>(
                      pack, offer, CardPackPopupPurchaseController::Origin{sourceType, sourceTypes, more},
                      std::move(cards))
                : nullptr;
}

std::string CardPackPopupPurchaseControllerFactory::OpenSale(const std::shared_ptr<CardPackData>& pack,
                                                             const std::shared_ptr<OfferData>& offer,
                                                             const std::string& sourceType) {
    std::string popupName;
    // The empty list of sources means that each card would be reported with `sourceType`.
    if (auto controller = Construct(pack, offer, sourceType, {}, popupName)) {
        Game::Find<IScreenManager>()->OpenPopup(popupName, controller);
    }
    return popupName;
}

void CardPackPopupPurchaseControllerFactory::OpenPreview(const std::shared_ptr<CardPackData>& pack) {
    std::string popupName;
    if (auto controller = Construct(pack, nullptr, "Preview", {}, popupName)) {
        // Has to be set before the popup opens, because RefreshUI and ShowConfirmation read it to
        // leave out the offer lookup and the buttons.
        controller->SetIsPreviewPack(true);
        Game::Find<IScreenManager>()->OpenPopup(popupName, controller);
    }
}

void CardPackPopupPurchaseControllerFactory::OpenPack(const std::shared_ptr<CardPackData>& pack,
                                                      const std::shared_ptr<OfferData>& offer,
                                                      const std::string& sourceType, const CardRecordList& cards,
                                                      std::function<void(bool isSeen)> ended) {
    std::string popupName;
    // Even an empty list counts as known cards here, since the optional then has a value. The
    // popup therefore opens the pack and doesn't sell it.
    if (auto controller = Construct(pack, offer, sourceType, {}, popupName, cards)) {
        // The callback shares ownership of the controller, so it can still be asked when the popup
        // has gone. It says false unless OnAllCardsSeen was called before.
        OpenPopupUntilGone(
            popupName, controller, [controller, ended] { ended(controller->HasPlayerSeenAll()); }, IfAlreadyOpen::Wait);
    } else {
        // Without a pack nothing remains unseen, so the caller gets its answer all the same and
        // isn't left waiting.
        MainThread::Answer([ended] { ended(true); });
    }
}

}  // namespace gridlane
