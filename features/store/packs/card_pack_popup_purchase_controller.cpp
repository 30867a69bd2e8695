#include "features/store/packs/card_pack_popup_purchase_controller.h"

#include <algorithm>
#include <utility>

#include "cards/card_data.h"
#include "cards/card_record.h"
#include "cards/packs/i_pack_offer.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_data.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/item_handle.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/param.h"
#include "engine/core/while_alive.h"
#include "engine/scene/call_later.h"
#include "features/store/offers/offer_data.h"
#include "features/store/packs/ui_card_pack_purchase_popup.h"
#include "features/store/packs/ui_flexible_pack_purchase_popup.h"
#include "features/store/purchase/pack_purchase.h"
#include "foundation/events/event_router.h"
#include "player/inventory/inventory_analytics.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

namespace {

constexpr double kPurchasePanelDelayTime = 0.75;

bool IsOnScreen(std::initializer_list<std::string_view> names) {
    Ref<ScreenBase> top = Game::Find<IScreenManager>()->TopScreen();
    return top && std::ranges::count(names, top->Owner().Name()) > 0;
}

}  // namespace

void CardPackPopupPurchaseController::RefreshUI(UICardPackPurchasePopupBase& popup) {
    bool isSelling = !m_cardPackCardRecords && !m_isPreviewPack;
    if (isSelling && !m_cardPackData->IsFlexiblePack() &&
        IsOnScreen({"HomeScreen", "CardPackStoreScreen", "StoreScreen"})) {
        m_offerData = Game::Find<IPlayerOfferService>()->GetAvailableOfferForCardPack(*m_cardPackData);
    }
    ShowConfirmation(popup);
}

void CardPackPopupPurchaseController::ShowConfirmation(UICardPackPurchasePopupBase& popup) const {
    popup.SetupConfirmation(!m_cardPackCardRecords, m_cardPackData, m_offerData);
    // If the pack has no price of its own, it could be bought only through the offer, which is gone now.
    if (m_isPreviewPack ||
        (m_hasLostOffer && (CardPackUtils::IsFree(*m_cardPackData) || !m_cardPackData->CanBePurchased()))) {
        popup.DisablePurchaseButtons();
    }
}

void CardPackPopupPurchaseController::OnBuyClicked(UICardPackPurchasePopupBase& popup, CurrencyType currency) {
    PackPrice price(*m_cardPackData, m_offerData.get());
    if (m_isPurchaseProcessing || m_cardPackCardRecords) {
        return;
    }
    if (price.isRealMoney) {
        IAPPurchaseButtonClicked();
        return;
    }
    if (!PackPurchase::CanAffordOrShowWay(price, currency)) {
        return;
    }
    if (m_offerData) {
        Route(UIEventCode::Offer_Claim, Param::Of(OfferClaimData{m_offerData, currency, std::nullopt}));
    } else if (m_buyer) {
        m_buyer(currency);
    } else {
        Route(UIEventCode::CardPack_Get, Param::Of(CardPackGetData{m_cardPackData, currency, m_origin.source}));
        NetworkPurchaseCardPack(popup, currency);
    }
    if (m_buyer) {
        popup.ClosePopup();
    }
}

void CardPackPopupPurchaseController::NetworkPurchaseCardPack(UICardPackPurchasePopupBase& popup,
                                                              CurrencyType currency) {
    m_isPurchaseProcessing = true;
    auto bought = [self = Ref(this).Share(), popup = Ref(&popup)](const CardRecordList& cards) {
        self->m_cardPackCardRecords = cards;
        if (popup && popup->HasTransitionedIn()) {
            self->OpenCardPack(*popup);
        } else {
            PackPurchase::AddToDeck(cards);
        }
    };
    PackPurchase::Buy(*m_cardPackData, currency, bought,
                      WhileAlive(this, [this](int, const std::string&) { m_isPurchaseProcessing = false; }));
}

void CardPackPopupPurchaseController::IAPPurchaseButtonClicked() {
    if (m_offerData->ClaimsLeft(*Game::Find<IPlayerOfferService>()) > 0) {
        m_isPurchaseProcessing = true;
        Route(UIEventCode::Product_Selected, m_offerData->CorvexStoreIAPOfferString);
    }
}

void CardPackPopupPurchaseController::OnPaymentEnded(UICardPackPurchasePopupBase& popup, GameEventCode how) {
    m_isPurchaseProcessing = false;
    if (how == GameEventCode::Products_StorePurchaseCancelled) {
        return;
    }
    bool awaitsCards = how == GameEventCode::Products_StorePurchaseComplete && IsOnScreen({"HomeScreen"});
    CallLater(popup, kPurchasePanelDelayTime, [this, &popup, awaitsCards] {
        popup.HidePaymentPanels();
        if (!awaitsCards && !m_cardPackCardRecords) {
            popup.ClosePopup();
        }
    });
}

void CardPackPopupPurchaseController::OnOfferExpired(UICardPackPurchasePopupBase& popup, const OfferData* offer) {
    if (m_offerData && m_offerData.get() == offer && !m_cardPackCardRecords) {
        m_offerData = nullptr;
        m_hasLostOffer = true;
        ShowConfirmation(popup);
    }
}

void CardPackPopupPurchaseController::OnOfferTriggered(UICardPackPurchasePopupBase& popup, const OfferData& offer) {
    if (offer.CardPackGuid == m_cardPackData->Guid() && !m_cardPackCardRecords) {
        ShowConfirmation(popup);
    }
}

void CardPackPopupPurchaseController::OnOfferClaimed(UICardPackPurchasePopupBase& popup,
                                                     const OfferClaimedData& claim) {
    if (claim.offer->CardPackGuid != m_cardPackData->Guid() || m_cardPackCardRecords || m_buyer) {
        return;
    }
    m_cardPackCardRecords = claim.newCards.value_or(CardRecordList());
    Route(AnalyticsEventCode::CardPack_Offer_Get,
          Param::Of(CardPackOfferGetData{m_cardPackData, "OfferPanel", m_offerData, claim.currency}));
    OpenCardPack(popup);
}

void CardPackPopupPurchaseController::OpenCardPack(UICardPackPurchasePopupBase& popup) {
    if (!m_cardPackCardRecords || std::exchange(m_hasOpened, true)) {
        return;
    }
    popup.SetupConfirmation(false, m_cardPackData, m_offerData);
    if (m_offerData) {
        m_cardPackData->SetTag(m_offerData->Tag);
    }
    ReportCards();
    Route(UIEventCode::Screen_EnableInput, true);
    popup.OpenPack(m_offerData ? m_cardPackData->CloneWithOfferData(*m_offerData) : m_cardPackData,
                   PackPurchase::InOrderOfReveal(*m_cardPackCardRecords));
}

void CardPackPopupPurchaseController::ReportCards() const {
    for (const std::shared_ptr<CardRecord>& card : PackPurchase::InOrderOfReveal(*m_cardPackCardRecords)) {
        auto place =
            static_cast<size_t>(std::ranges::find(*m_cardPackCardRecords, card) - m_cardPackCardRecords->begin());
        const std::string& source =
            place < m_origin.sourceOfEachCard.size() ? m_origin.sourceOfEachCard[place] : m_origin.source;
        Route(AnalyticsEventCode::Card_Get, Param::Of(CardGetData{m_cardPackData, "", &card->CardData(), source}));
    }
    InventoryUtils::TrySendInventoryGainAnalytics(m_cardPackData.get(),
                                                  m_offerData ? m_offerData->Bonus().items : std::vector<ItemHandle>(),
                                                  m_origin.source, *Game::Find<IInventoryService>(), m_origin.more);
}

std::shared_ptr<CardPackPopupPurchaseController> CardPackPopupPurchaseControllerFactory::Construct(
    const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer, const std::string& sourceType,
    const std::vector<std::string>& sourceTypes, std::string& popupName, std::optional<CardRecordList> cards,
    const GenericAnalyticDataPackage& more) {
    popupName = pack && pack->IsFlexiblePack() ? TemplateNameOf<UIFlexiblePackPurchasePopup>()
                                               : TemplateNameOf<UICardPackPurchasePopup>();
    return pack ? std::make_shared<CardPackPopupPurchaseController>(
                      pack, offer, CardPackPopupPurchaseController::Origin{sourceType, sourceTypes, more},
                      std::move(cards))
                : nullptr;
}

std::string CardPackPopupPurchaseControllerFactory::OpenSale(const std::shared_ptr<OfferData>& offer,
                                                             const std::string& sourceType) {
    std::string popupName;
    if (auto controller = Construct(offer->Pack(), offer, sourceType, {}, popupName)) {
        Game::Find<IScreenManager>()->OpenPopup(popupName, controller);
    }
    return popupName;
}

void CardPackPopupPurchaseControllerFactory::OpenPreview(const std::shared_ptr<CardPackData>& pack) {
    std::string popupName;
    if (auto controller = Construct(pack, nullptr, "Preview", {}, popupName)) {
        controller->SetIsPreviewPack(true);
        Game::Find<IScreenManager>()->OpenPopup(popupName, controller);
    }
}

}  // namespace gridlane
