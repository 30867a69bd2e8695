#include "features/store/purchase/purchase_flow_handler.h"

#include <utility>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/request_analytics_context.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/popup_until_gone.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/products_utils.h"
#include "features/store/purchase/pack_get_analytic.h"
#include "features/store/purchase/pack_purchase.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

IScreenManager& Screens() {
    return *Game::Find<IScreenManager>();
}

void ReportPackGet(const PurchaseRequestPackage& request) {
    Route(AnalyticsEventCode::Generic_Event, std::make_shared<PackGetAnalytic>(request.ClonePackage()));
}

/// For a box this is always false, because its time only says when it opens.
bool HasEnded(const OfferData& offer) {
    std::shared_ptr<ReceiptData> receipt = Game::Find<IPlayerOfferService>()->GetOfferReceipt(offer);
    return offer.OfferType != OfferData::Type::LockBox && offer.HasExpired(receipt.get(), Game::ServerTime());
}

bool IsSameThing(const StoreSingleItem& a, const StoreSingleItem& b) {
    return a.Offer && b.Offer ? a.Offer->Guid == b.Offer->Guid
                              : !a.Offer && !b.Offer && a.Pack->Guid() == b.Pack->Guid();
}

}  // namespace

PurchaseFlowHandler::PurchaseFlowHandler() {
    auto listen = [this](GameEventCode code, auto handler) {
        m_routerSubscriptions.push_back(EventRouter::Global().Subscribe(this, {code}, handler));
    };
    listen(GameEventCode::Store_StoreItemPurchaseAttempt, &PurchaseFlowHandler::OnStoreItemUserPurchase);
    listen(GameEventCode::PlayerOffers_OfferClaimed, &PurchaseFlowHandler::OnOfferClaimed);
    listen(GameEventCode::Products_StorePurchaseCancelled, &PurchaseFlowHandler::OnStorePurchaseCancelled);
    listen(GameEventCode::Products_StorePurchaseDeferred, &PurchaseFlowHandler::OnStorePurchaseDeferred);
}

void PurchaseFlowHandler::OnStoreItemUserPurchase(const Param& parameter) {
    RequestPtr request = parameter.Share<PurchaseRequestPackage>();
    if (!request) {
        DebugUtils::LogError(this, "Expecting a StorePurchaseRequestPackage");
        return;
    }
    if (Screens().TopPopup().As<UIPurchaseFlowPopup>()) {
        return;
    }
    if (std::string objection = ObjectionTo(*request); !objection.empty()) {
        if (request->FailMessageCallback) {
            request->FailMessageCallback(objection);
        }
        return;
    }
    m_request = request;
    m_cardRecords.reset();
    if (request->IsIAP) {
        CommenceIAPPurchaseFlow();
    } else if (request->StoreItem->Offer) {
        CommenceOfferPurchase();
    } else {
        CommencePackPurchase();
    }
}

std::string PurchaseFlowHandler::ObjectionTo(const PurchaseRequestPackage& request) const {
    const StoreSingleItem& item = *request.StoreItem;
    bool isDuplicate = m_request && !m_request->HasBeenFulfilled && IsSameThing(item, *m_request->StoreItem);
    if (isDuplicate || (item.Offer && item.Offer->ClaimsLeft(*Game::Find<IPlayerOfferService>()) <= 0)) {
        return "Duplicate Request Ignored";
    }
    if (m_request && !(m_request->IsIAP && m_request->HasBeenFulfilled)) {
        return "Another purchase is in progress";
    }
    if (item.Offer && HasEnded(*item.Offer)) {  // it may have ended while its popup was open
        Screens().OpenPopup("MessagePopup", Localisation::Localise("OFFER_HAS_ENDED"));
        return "The offer has ended";
    }
    if (!request.IsIAP && !PackPurchase::CanAffordOrShowWay(item.Price(), request.CurrencyTypeUsed)) {
        return "User did not have enough Currency";
    }
    return "";
}

void PurchaseFlowHandler::Fail(RequestPtr request, const std::string& message) {
    if (request != m_request) {
        return;
    }
    m_request = nullptr;
    if (request->FailMessageCallback) {
        request->FailMessageCallback(message);
    }
}

// ---- For real money

void PurchaseFlowHandler::CommenceIAPPurchaseFlow() {
    const std::shared_ptr<OfferData>& offer = m_request->StoreItem->Offer;
    if (!offer || !offer->IsValidIAPOffer()) {
        Fail(m_request, "Invalid IAP Offer");
        return;
    }
    auto gone = [this, request = m_request] {
        if (!request->HasBeenFulfilled) {
            Fail(request, "Product Purchase Cancelled");
        }
    };
    OpenPopupUntilGone(TemplateNameOf<UIPurchaseFlowPopup>(), this, WhileAlive(this, gone));
}

void PurchaseFlowHandler::RefreshUI(UIPurchaseFlowPopup& popup) {
    if (m_request) {
        popup.StartStorePurchase(
            WhileAlive(this, [this, request = m_request] { PresentAwards(request); }),
            WhileAlive(this, [this, request = m_request](const std::string& message) { Fail(request, message); }));
    }
}

/// Asks the shop only when the popup is open, so that the popup doesn't miss a quick answer.
void PurchaseFlowHandler::OnHasTransitionedIn(UIPurchaseFlowPopup& popup) {
    if (m_request) {
        Route(UIEventCode::Product_Selected, m_request->StoreItem->Offer->CorvexStoreIAPOfferString);
    } else {
        popup.ClosePopup();
    }
}

bool PurchaseFlowHandler::IsPaymentFor(const Param& product) const {
    return m_request && m_request->IsIAP &&
           ProductsUtils::IsObjectThisOfferIAPString(m_request->StoreItem->Offer.get(), product);
}

void PurchaseFlowHandler::OnStorePurchaseCancelled(const Param& product) {
    if (IsPaymentFor(product)) {
        Fail(m_request, "Purchase Cancelled");
    }
}

void PurchaseFlowHandler::OnStorePurchaseDeferred(const Param& product) {
    if (IsPaymentFor(product)) {
        m_request = nullptr;
    }
}

// ---- For cash, gold or items

void PurchaseFlowHandler::CommenceOfferPurchase() {
    OfferClaimData claim{m_request->StoreItem->Offer, m_request->CurrencyTypeUsed, std::nullopt};
    if (m_request->SourceString == "HomeScreenOfferPopup") {
        claim.context = RequestAnalyticsContext::HomeScreenOfferPopup;
    }
    Route(UIEventCode::Offer_Claim, Param::Of(claim));
}

void PurchaseFlowHandler::OnOfferClaimed(const OfferClaimedData& claim) {
    // Real money buys a product. By the time that it is paid, there may be another offer behind that product.
    bool isPaid = IsPaymentFor(claim.offer->CorvexStoreIAPOfferString);
    if (!isPaid &&
        (!m_request || !m_request->StoreItem->Offer || m_request->StoreItem->Offer->Guid != claim.offer->Guid)) {
        return;
    }
    m_cardRecords = claim.newCards.value_or(CardRecordList());
    ReportPackGet(*m_request);
    Route(AnalyticsEventCode::UserUpdate);
    if (!m_request->IsIAP) {
        PresentAwards(m_request);
    }
}

void PurchaseFlowHandler::OnOfferClaimFailed(const OfferData& offer, const std::string& message) {
    if (IsBuying(offer)) {
        Fail(m_request, message);
    }
}

void PurchaseFlowHandler::CommencePackPurchase() {
    RequestPtr request = m_request;
    ReportPackGet(*request);
    auto bought = [this, request](CardRecordList cards) {
        m_cardRecords = std::move(cards);
        Route(AnalyticsEventCode::UserUpdate);
        PresentAwards(request);
    };
    auto failed = [this, request](int statusCode, const std::string& message) {
        std::string text = Format("StorePackBuy network fail.  Code: {0}, Message: {1}", statusCode, message);
        DebugUtils::LogError(this, text);
        Fail(request, text);
    };
    PackPurchase::Buy(*request->StoreItem->Pack, request->CurrencyTypeUsed, WhileAlive(this, bought),
                      WhileAlive(this, failed));
}

// ---- What was bought

void PurchaseFlowHandler::PresentAwards(const RequestPtr& request) {
    std::string popupName;
    auto controller = CardPackPopupPurchaseControllerFactory::Construct(
        request->StoreItem->Pack, request->StoreItem->Offer, request->SourceString, {}, popupName, m_cardRecords);
    controller->SetIsPreviewPack(!m_cardRecords);  // the pack is paid for, and the popup waits for the server's answer
    if (m_packRebuyPopupBase) {
        std::exchange(m_packRebuyPopupBase, nullptr)->ClosePopup();
    }
    request->HasBeenFulfilled = true;
    auto gone = [this, request, cards = m_cardRecords] {
        PackPurchase::AddToDeck(cards.value_or(CardRecordList()));
        OnDeliverySuccess(request);
    };
    OpenPopupUntilGone(popupName, controller, WhileAlive(this, gone));
}

void PurchaseFlowHandler::OnDeliverySuccess(const RequestPtr& request) {
    if (request == m_request) {
        m_request = nullptr;
    }
    if (request->IsSuccessfulCallback) {
        request->IsSuccessfulCallback();
    }
    bool offersAgain = CanUseRebuyPopup(*request->StoreItem);
    Route(GameEventCode::Store_StoreItemPurchaseResult, offersAgain);
    if (offersAgain) {
        std::shared_ptr<StoreSingleItem> again = request->StoreItem->Clone();
        again->CanTryRebuy = again->IsRebuyItem = true;
        Screens().Open<UIPackRebuyConfirmationPopup>(
            again, WhileAlive(this, [this](UIPackRebuyConfirmationPopup& popup) { m_packRebuyPopupBase = &popup; }));
    }
}

bool PurchaseFlowHandler::CanUseRebuyPopup(const StoreSingleItem& item) const {
    const OfferData* offer = item.Offer.get();
    bool offerAllows =
        !offer || (offer->OfferType == OfferData::Type::Offer && !offer->IsTutorialOffer() &&
                   !offer->IsTutorialLockBox() && Game::Find<IPlayerOfferService>()->CanOfferBeClaimed(*offer));
    return FeatureSetManager::PackRebuy() && item.CanTryRebuy && offerAllows &&
           !UIPackRebuyConfirmationPopup::IsUnaffordableItemOnlyPurchase(item);
}

}  // namespace gridlane
