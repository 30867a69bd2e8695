// How the player gets an offer: by a claim, when it is free or costs cash, gold or items, or through the shop, when it
// costs real money.
#include <algorithm>

#include "cards/card_data.h"
#include "cards/card_data_utils.h"
#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/network/failure_text.h"
#include "contracts/network/reply.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_products_service.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/format.h"
#include "features/store/currency/product_data.h"
#include "features/store/offers/player_offers.h"
#include "features/store/purchase/pack_purchase.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/requests/store_requests.h"
#include "platform/services/corvex_store.h"
#include "player/inventory/inventory_analytics.h"

namespace gridlane {

namespace {

/// Gives the player the items and the cards. Returns the cards, sorted with the lowest tier first.
std::optional<CardRecordList> TakeGoods(const ClaimOfferResponseDto& answer, const GUID& paidItem = {}) {
    if (const auto& items = answer.packInventory->empty() ? answer.offerInventory : answer.packInventory) {
        Route(GameEventCode::Network_ReceivedPlayerInventory, *items);
    } else if (paidItem.IsValid()) {
        Route(GameEventCode::Network_ReceivedPlayerInventory, paidItem);
    }
    if (!answer.newCards) {
        return std::nullopt;
    }
    CardRecordList cards = CardDataUtils::CardRecordListFromDtoConvertion(*answer.newCards);
    std::ranges::stable_sort(cards, {}, [](const auto& card) { return card->CardData().Tier(); });
    PackPurchase::AddToDeck(cards);
    return cards;
}

void ReportSale(const std::shared_ptr<OfferData>& offer, const CardRecordList& cards) {
    std::shared_ptr<CardPackData> pack = offer->Pack();
    Route(AnalyticsEventCode::CardPack_Offer_Get, CardPackOfferGetData{pack, "Store", offer, CurrencyType::Free});
    for (const std::shared_ptr<CardRecord>& card : cards) {
        Route(AnalyticsEventCode::Card_Get, CardGetData{pack, "", &card->CardData(), ""});
    }
    InventoryUtils::TrySendInventoryGainAnalytics(pack.get(), offer->Bonus().items, "Offer",
                                                  *Game::Find<IInventoryService>(), {{"ID", offer->Guid.ToString()}});
}

}  // namespace

void PlayerOffers::OnOfferClaim(const OfferClaimData& claim) {
    const OfferData& offer = *claim.offer;
    if (offer.IsIAPOffer()) {
        m_analyticsService->StartRequestContext(RequestAnalyticsContext::IAP_real_money, offer.Guid.ToString(),
                                                "IAPOffer");
    } else {
        m_analyticsService->StartRequestContext(claim.context.value_or(RequestAnalyticsContext::Offer),
                                                offer.Guid.ToString(), ToText(offer.OfferType));
    }
    StartRoutine(NetworkClaimOffer(claim));
}

Routine PlayerOffers::NetworkClaimOffer(OfferClaimData claim) {
    const OfferData& offer = *claim.offer;
    ClaimOfferRequest request{.offerId = offer.Guid};
    if (offer.OfferType != OfferData::Type::LockBox) {
        request.currencyType = GetCurrencyServerName(claim.currency);
    }
    m_player.isClaimingOfferInProgress = true;
    Reply answer = m_requests->Ask(request);
    AWAIT(answer);

    std::string failure;
    if (!answer) {
        failure = FailureText(answer.StatusCode(), answer.Message());
    } else if (auto cards =
                   TakeGoods(*answer.Answer(),
                             claim.currency == CurrencyType::InventoryItem ? offer.InventoryItemToPurchase : GUID());
               answer->offerReceipt) {
        AnnounceClaim({claim.offer, claim.currency, ReceiveNetworkOfferReceipt(*answer->offerReceipt), cards});
    } else {
        failure = "server Response did not conain key: offerReceipt";
        DebugUtils::LogError(this, failure, "ProcessClaimedOfferCardsAndReceipts");
    }
    if (!failure.empty()) {
        m_player.isClaimingOfferInProgress = false;
        if (claim.failed) {
            claim.failed(failure);
        }
    }
    m_analyticsService->EndRequestContext();
}

void PlayerOffers::AnnounceClaim(const OfferClaimedData& claim) {
    Route(GameEventCode::PlayerOffers_OfferClaimed, claim);
    if (claim.offer->ClaimsLeft(*this) <= 0 && IsListed(claim.offer)) {
        RemoveAvailableOffer(claim.offer);
    }
    if (claim.offer->ExpiryDateTime <= Game::ServerTime()) {
        // Of the boxes from earlier days, the server sends only the first. And a sale of an earlier day has been
        // counted for the offer that sells the same product today.
        OnRequestRefreshOffers();
    }
}

// ---- For real money

void PlayerOffers::OnReceivedIAPCards(const std::shared_ptr<ClaimOfferResponseDto>& sold) {
    std::optional<CardRecordList> cards = TakeGoods(*sold);
    if (sold->offerReceipt) {
        StartRoutine(AnnounceSale(sold, cards));
    } else if (cards) {
        DebugUtils::LogError(this, "The cards of a sold offer came without a receipt", "ProcessIAPReceiptResponse");
    } else {  // it was granted before, and has now been counted twice
        OnRequestRefreshOffers();
    }
}

Routine PlayerOffers::AnnounceSale(std::shared_ptr<ClaimOfferResponseDto> answer, std::optional<CardRecordList> cards) {
    AWAIT(Until([this] { return !IsRefreshing(); }));  // a sale from the last run arrives before the offers
    std::shared_ptr<ReceiptData> receipt = ReceiveNetworkOfferReceipt(*answer->offerReceipt);
    std::shared_ptr<OfferData> offer = answer->offer ? OfferOf(*answer->offer) : FindOffer(receipt->OfferGuid);
    if (!offer) {
        DebugUtils::LogError(this,
                             Format("Couldn't find offer for {0} but we've got a receipt for it. The offer has been "
                                    "removed for this user. Check with CS to see whether the offer has been claimed "
                                    "more than it should have.",
                                    receipt->OfferGuid.ToString()),
                             "ProcessIAPReceiptResponse");
        co_return;
    }
    ReportSale(offer, cards.value_or(CardRecordList()));
    AnnounceClaim({offer, CurrencyType::Free, receipt, cards});
}

void PlayerOffers::OnSold(std::string product) {
    auto sold = Game::Find<IProductsService>()->GetProductForID(product);
    bool isOffer = !sold || sold->Type() == ProductType::Other;  // and not gold or cash
    if (isOffer && !CountSale(product)) {
        DebugUtils::LogError(
            this, "Couldn't set numTimesClaimed because couldn't find an offer related to productId = " + product,
            "IncreaseNumTimesClaimedToReceipt");
    }
}

/// A purchase counts as a claim as soon as it is made, so that the player doesn't buy the offer twice. The server's
/// receipt, which comes with the cards, replaces that. Returns false if no offer has that product.
bool PlayerOffers::CountSale(const std::string& product) {
    std::shared_ptr<OfferData> offer =
        FirstOffer(m_player.availableOffers.value_or(OfferList()), product, &OfferData::ProductId);
    offer = offer ? offer : FirstOffer(m_player.offers, product, &OfferData::ProductId);
    if (!offer) {
        return false;
    }
    std::shared_ptr<ReceiptData>& receipt = m_player.receipts[offer->Guid];
    if (!receipt) {
        OfferReceiptDto first;
        first.offerId = offer->Guid.ToString();
        receipt = std::make_shared<ReceiptData>(first);
    }
    ++receipt->NumTimesClaimed;
    return true;
}

void PlayerOffers::OnFacebookLike() {
    m_requests->Send(ClaimLikeRewardRequest{});
}

}  // namespace gridlane
