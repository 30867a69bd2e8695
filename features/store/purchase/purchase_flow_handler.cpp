/*
 * Keeps one list of purchases and moves each entry from state to state until the server knows that
 * its pack was opened. An attempt is first checked by ObjectionTo, then sent to the shop, the
 * offers or the pack request. Whatever way it takes, the cards arrive in Deliver, while packs that
 * weren't asked for in this run come in through OnOfferClaimed, OnUnopenedPacks, OpenLater or
 * OnShown. Delivered packs wait for OnFrame, which opens one at a time, and ReportOpening then
 * tells the server. Finished entries stay in the list, so that the same cards are recognised if
 * they come again.
 */
#include "features/store/purchase/purchase_flow_handler.h"

#include <algorithm>
#include <utility>

#include "cards/card_record.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/request_analytics_context.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/popup_until_gone.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/store/currency/products.h"
#include "features/store/offers/player_offers.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/packs/ui_card_pack_purchase_popup.h"
#include "features/store/products_utils.h"
#include "features/store/purchase/pack_get_analytic.h"
#include "features/store/purchase/pack_purchase.h"
#include "features/store/purchase/purchase_popups.h"
#include "features/store/screen/ui_store_screen.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "network/records/sold_pack_records.h"
#include "network/records/store_records.h"
#include "network/requests/store_requests.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "player/prefs_of_player.h"

namespace gridlane {

namespace {

using enum PurchaseState;

IScreenManager& Screens() {
    return *Game::Find<IScreenManager>();
}

/// For a box this is always false, because its time only says when it opens.
bool HasEnded(const OfferData& offer) {
    std::shared_ptr<ReceiptData> receipt = Game::Find<IPlayerOfferService>()->GetOfferReceipt(offer);
    return offer.OfferType != OfferData::Type::LockBox && offer.HasExpired(receipt.get(), Game::ServerTime());
}

/// Real money buys a product, and another offer may take the place of the one that sold it.
bool IsSameOffer(const OfferData& a, const OfferData& b) {
    // Two offers with different Guids are the same here if the first is sold for real money and
    // both name the same product. Offers for cash, gold or items need equal Guids.
    return a.Guid == b.Guid || (a.IsIAPOffer() && a.CorvexStoreIAPOfferString == b.CorvexStoreIAPOfferString);
}

// An offer never equals a pack sold without one, even if both contain the same pack. The packs
// themselves are compared only when neither side has an offer.
bool IsSameThing(const StoreSingleItem& a, const StoreSingleItem& b) {
    return a.Offer && b.Offer ? IsSameOffer(*a.Offer, *b.Offer)
                              : !a.Offer && !b.Offer && a.Pack->Guid() == b.Pack->Guid();
}

// Place is the screen that was on top when the purchase was asked for. A request without a Place
// gives false, since the top screen must exist and be equal to it.
bool WasBoughtHere(const PurchaseRequestPackage& request) {
    Ref<ScreenBase> screen = Screens().TopScreen();
    return screen && screen == request.Place;
}

/// Whether the pack may open now: never in the middle of a race, for one.
bool IsWelcome(const PurchaseRequestPackage& request) {
    // Where the pack was bought, it may open without asking IInterruptions. On the home or store
    // screen it must ask, because the player may have come there for something else.
    Ref<ScreenBase> screen = Screens().TopScreen();
    return WasBoughtHere(request) || ((screen.As<UIHomeScreen>() || screen.As<UIStoreScreen>()) &&
                                      Game::Find<IInterruptions>()->MayInterrupt(Interruption::Popup));
}

/// Whether the player is in the shop, sees another pack or has to answer a question.
bool MustAnswerFirst() {
    Ref<PopupBase> popup = Screens().TopPopup();
    return popup && !popup->MayBeLeft();
}

/// Null if the game no longer has the pack.
std::shared_ptr<CardPackData> PackOf(const SoldPackDto& sold) {
    // The pack in the game's own table goes before the copy that the server sent. That copy is
    // used only when the table has none, and it always becomes a Regular pack.
    std::shared_ptr<CardPackData> known = DesignTable<CardPackList>()->GetCardPackByGuid(GUID(*sold.packId));
    return known || !sold.pack ? known : std::make_shared<CardPackData>(*sold.pack, CardPackType::Regular);
}

// The server's list must have its cards and each of them an id, since both are dereferenced
// unchecked. Cards that the deck doesn't return as held are dropped, so a pack with none left
// gives an empty list, and OnUnopenedPacks skips it.
CardRecordList NewCardsOf(const SoldPackDto& sold) {
    CardRecordList cards;
    for (const OptionalText& id : *sold.cards) {
        cards.push_back(Game::Find<IPlayerDeckService>()->GetHeldCard(GUID(*id)));
    }
    std::erase(cards, nullptr);
    return cards;
}

/// The player may have found some of the cards among their new ones already, and have kept or sold them.
CardRecordList StillNew(CardRecordList cards, const CardPackData& pack) {
    // Works on its own copy. The request keeps its full list of cards, which FindPackWith and
    // ReportOpening still need. For a pack with KeepCards nothing is taken out.
    Ref<IPlayerDeckService> deck = Game::Find<IPlayerDeckService>();
    std::erase_if(cards, [&](const auto& card) { return !pack.KeepCards() && !deck->GetHeldCard(card->Guid()); });
    return cards;
}

constexpr const char* kOpenedPacksKey = "OpenedPacks";

/// Whether the player has opened the pack in an earlier run. For each such pack one of its cards is written down.
bool WasOpened(const SoldPackDto& sold) {
    // One note is enough to know a pack by, wherever the server puts that card in its list. If
    // card 1 was written down for a pack of 1, 2 and 3, a list of 3, 1, 2 still matches.
    std::vector<GUID> opened = PrefsOfPlayer::GetGuids(kOpenedPacksKey);
    return std::ranges::any_of(
        *sold.cards, [&opened](const OptionalText& card) { return std::ranges::count(opened, GUID(*card)) > 0; });
}

// The callback is emptied before it is called, so it can't run a second time, even if it leads
// back here. PaidCallback relies on this: OnPaymentEnded calls it after the payment, and Deliver
// tries again when the cards come.
void CallOnce(std::function<void()>& callback) {
    if (auto call = std::exchange(callback, nullptr)) {
        call();
    }
}

}  // namespace

PurchaseFlowHandler::PurchaseFlowHandler() {
    using enum GameEventCode;
    m_routerSubscriptions.Listen(this, {Store_StoreItemPurchaseAttempt}, &PurchaseFlowHandler::OnStoreItemUserPurchase);
    m_routerSubscriptions.Listen(this, {PlayerOffers_OfferClaimed}, &PurchaseFlowHandler::OnOfferClaimed);
    m_routerSubscriptions.Listen(this,
                                 {Products_StorePurchaseComplete, Products_StorePurchaseCancelled,
                                  Products_StorePurchaseFailed, Products_StorePurchaseDeferred},
                                 &PurchaseFlowHandler::OnPaymentEnded);
}

// Opened and Reporting don't count as busy, because the player has seen the cards by then and only
// the server's answer is open.
bool PurchaseFlowHandler::IsBusy() const {
    return std::ranges::any_of(m_requests, [](const RequestPtr& request) {
        return request->State == Paying || request->State == Opening ||
               (request->State == Delivered && WasBoughtHere(*request));
    });
}

bool PurchaseFlowHandler::HasPackToOpen() const {
    return std::ranges::any_of(m_requests, [](const RequestPtr& request) { return request->State == Delivered; });
}

bool PurchaseFlowHandler::IsAwaitingCards(const std::string& product) const {
    return std::ranges::any_of(m_requests, [&](const RequestPtr& request) {
        // Offer can be read unchecked: only OnPaymentEnded sets AwaitingCards, for real money
        // requests, and CommenceIAPPurchaseFlow has turned away those without an offer.
        return request->State == AwaitingCards && request->StoreItem->Offer->CorvexStoreIAPOfferString == product;
    });
}

void PurchaseFlowHandler::OnStoreItemUserPurchase(const std::shared_ptr<PurchaseRequestPackage>& request) {
    if (Screens().TopPopup().As<UIPurchaseFlowPopup>()) {
        return;
    }
    // The check must come before the request joins m_requests. Otherwise ObjectionTo would compare
    // the request with itself.
    if (std::string objection = ObjectionTo(*request); !objection.empty()) {
        if (request->FailMessageCallback) {
            request->FailMessageCallback(objection);
        }
        return;
    }
    // Remembered now because the screen may change before the cards come. IsWelcome compares it
    // with the top screen of that later moment.
    request->Place = Screens().TopScreen();
    m_requests.push_back(request);
    if (request->IsIAP) {
        CommenceIAPPurchaseFlow(request);
    } else if (request->StoreItem->Offer) {
        CommenceOfferPurchase(request);
    } else {
        CommencePackPurchase(request);
    }
}

// This does more than look: it may tell the shop to wait, show a message or open the currency
// store. Call it only for a real attempt. The question of money comes last, so that the player
// isn't sent to get currency for something that can't be bought anyway.
std::string PurchaseFlowHandler::ObjectionTo(const PurchaseRequestPackage& request) const {
    const StoreSingleItem& item = *request.StoreItem;
    for (const RequestPtr& other : m_requests) {
        bool isSame = IsSameThing(item, *other->StoreItem);
        if (other->State == AwaitingCards && isSame) {
            Game::Products()->TellToWait();
        }
        if (isSame && (other->State == Paying || other->State == AwaitingCards)) {
            return "Duplicate Request Ignored";
        }
        // A different purchase in AwaitingCards is missing here, so it blocks nothing. If pack A
        // is paid and its cards are late, pack B can be bought, but a second A is refused above. A
        // Delivered pack blocks only while it could open on the present screen.
        if (other->State == Paying || other->State == Opening || (other->State == Delivered && IsWelcome(*other))) {
            return "Another purchase is in progress";
        }
    }
    if (item.Offer && item.Offer->ClaimsLeft(*Game::Find<IPlayerOfferService>()) <= 0) {
        return "Duplicate Request Ignored";
    }
    if (item.Offer && HasEnded(*item.Offer)) {  // it may have ended while its popup was open
        Screens().ShowMessage(Localisation::Localise("OFFER_HAS_ENDED"));
        return "The offer has ended";
    }
    // A real money purchase skips this, because the shop handles its payment and no currency of
    // the game is spent.
    if (!request.IsIAP && !PackPurchase::CanAffordOrShowWay(item.Price(), request.CurrencyTypeUsed)) {
        return "User did not have enough Currency";
    }
    return "";
}

void PurchaseFlowHandler::Fail(const RequestPtr& request, const std::string& message) {
    // The number of erased entries tells whether the request was still in the list. Only the first
    // failure finds it there, so FailMessageCallback isn't called for a later one.
    if (std::erase(m_requests, request) > 0 && request->FailMessageCallback) {
        request->FailMessageCallback(message);
    }
}

// ---- For real money

void PurchaseFlowHandler::CommenceIAPPurchaseFlow(const RequestPtr& request) {
    const std::shared_ptr<OfferData>& offer = request->StoreItem->Offer;
    if (!offer || !offer->IsValidIAPOffer()) {
        Fail(request, "Invalid IAP Offer");
        return;
    }
    offer->CorvexStoreProduct->m_sTitle = offer->Name();  // under this name the shop asks for the payment
    // Runs when the popup is gone. If the shop still works on this product, the request stays
    // Paying and OnPaymentEnded settles it. If the shop has moved on and no result has changed the
    // state, nothing more is expected and the request fails. A request that was paid meanwhile is
    // left alone.
    auto gone = [this, request, product = offer->CorvexStoreIAPOfferString] {
        if (request->State == Paying && Game::Products()->CurrentProductBeingPurchasedID() != product) {
            Fail(request, "Product Purchase Cancelled");
        }
    };
    OpenPopupUntilGone(TemplateNameOf<UIPurchaseFlowPopup>(), offer->CorvexStoreIAPOfferString, WhileAlive(this, gone));
}

void PurchaseFlowHandler::OnPaymentEnded(EnumValue how, std::string product) {
    auto found = std::ranges::find_if(m_requests, [&](const RequestPtr& request) {
        return request->State == Paying && request->IsIAP &&
               ProductsUtils::IsObjectThisOfferIAPString(request->StoreItem->Offer.get(), product);
    });
    // A payment that no request here is waiting for needs no state. Its pack still comes in
    // through OnOfferClaimed or OnUnopenedPacks.
    if (found == m_requests.end()) {
        return;
    }
    // A copy, not a reference into m_requests: Fail erases the entry from that list and still uses
    // the request afterwards.
    RequestPtr request = *found;
    switch (how.As<GameEventCode>().value()) {
        case GameEventCode::Products_StorePurchaseComplete:
            // Payment alone doesn't bring the cards. The request stays in the list until
            // OnOfferClaimed or OnUnopenedPacks finds it in this state and passes it to Deliver.
            request->State = AwaitingCards;
            CallOnce(request->PaidCallback);
            break;
        case GameEventCode::Products_StorePurchaseCancelled:
            Fail(request, "Purchase Cancelled");
            break;
        case GameEventCode::Products_StorePurchaseFailed:
            Fail(request, "Product Purchase Failed");
            break;
        // Only the deferred payment is left, as the constructor subscribes to just four codes. The
        // request is dropped, and if the payment is approved later, OnOfferClaimed makes a new
        // one.
        default:
            Fail(request, "Product Purchase Deferred");
    }
}

// ---- For cash, gold or items

void PurchaseFlowHandler::CommenceOfferPurchase(const RequestPtr& request) {
    OfferClaimData claim{.offer = request->StoreItem->Offer, .currency = request->CurrencyTypeUsed};
    if (request->SourceString == "HomeScreenOfferPopup") {
        claim.context = RequestAnalyticsContext::HomeScreenOfferPopup;
    }
    // Only failure has a callback here. Success comes back as PlayerOffers_OfferClaimed, and
    // OnOfferClaimed finds the request by its offer.
    claim.failed = WhileAlive(this, [this, request](const std::string& why) { Fail(request, why); });
    Route(UIEventCode::Offer_Claim, claim);
}

void PurchaseFlowHandler::CommencePackPurchase(const RequestPtr& request) {
    auto failed = [this, request](int statusCode, const std::string& message) {
        std::string text = Format("StorePackBuy network fail.  Code: {0}, Message: {1}", statusCode, message);
        DebugUtils::LogError(this, text);
        Fail(request, text);
    };
    // Unlike an offer, a plain pack gets its cards straight from the callback. As Buy calls one of
    // the two in any case, the request either reaches Deliver or is removed by Fail.
    PackPurchase::Buy(*request->StoreItem->Pack, request->CurrencyTypeUsed,
                      WhileAlive(this, [this, request](CardRecordList cards) { Deliver(request, std::move(cards)); }),
                      WhileAlive(this, failed));
}

// ---- What was bought

/// Not every claimed offer was asked for here: a payment may be from an earlier run, or have been approved late.
void PurchaseFlowHandler::OnOfferClaimed(const OfferClaimedData& claim) {
    auto asked = std::ranges::find_if(m_requests, [&](const RequestPtr& request) {
        const OfferData* offer = request->StoreItem->Offer.get();
        return offer && (request->State == Paying || request->State == AwaitingCards) &&
               IsSameOffer(*offer, *claim.offer);
    });
    if (asked != m_requests.end()) {
        Deliver(*asked, claim.newCards.value_or(CardRecordList()));
    } else if (std::shared_ptr<CardPackData> pack = claim.offer->Pack()) {
        auto item = std::make_shared<StoreSingleItem>(pack, claim.offer, "Store");
        m_requests.push_back(
            std::make_shared<PurchaseRequestPackage>(item, claim.currency, claim.offer->IsIAPOffer(), ""));
        Deliver(m_requests.back(), claim.newCards.value_or(CardRecordList()));
    }
}

// The request is passed by value because callers hand over an element of m_requests, which may be
// erased below. FindPackWith has to run before the cards are stored in the request, or it would
// find this very request. Say the boot sync has already added a pack with cards 7 and 8: an answer
// with 7 and 8 then removes this request, and the pack opens once.
void PurchaseFlowHandler::Deliver(RequestPtr request, CardRecordList cards) {
    PackPurchase::AddToDeck(cards);
    if (FindPackWith(cards)) {  // the boot sync was faster, or the server has been told twice of a payment
        std::erase(m_requests, request);
        CallOnce(request->PaidCallback);
        return;
    }
    request->Cards = std::move(cards);
    request->State = Delivered;
    Route(AnalyticsEventCode::Generic_Event, std::make_shared<PackGetAnalytic>(request->ClonePackage()));
    Route(AnalyticsEventCode::UserUpdate);
    CallOnce(request->PaidCallback);
}

void PurchaseFlowHandler::OnUnopenedPacks(const RecordList<SoldPackDto>& packs) {
    for (const std::shared_ptr<SoldPackDto>& sold : packs) {
        std::shared_ptr<CardPackData> pack = PackOf(*sold);
        CardRecordList cards = NewCardsOf(*sold);
        // Known packs are skipped in whatever state they are, even Ended, so a list that the
        // server made before it got the report doesn't open a pack again.
        if (!pack || cards.empty() || FindPackWith(cards)) {
            continue;
        }
        auto offer = sold->offer ? Game::Find<PlayerOffers>()->OfferOf(*sold->offer) : nullptr;
        // A paid request that still waits for its cards takes this pack. Otherwise the pack would
        // be added as a second entry and the request would wait on.
        auto paid = std::ranges::find_if(m_requests, [&offer](const RequestPtr& request) {
            return offer && request->State == AwaitingCards && IsSameOffer(*offer, *request->StoreItem->Offer);
        });
        if (paid != m_requests.end()) {
            Deliver(*paid, cards);
        } else {
            Add(pack, offer, std::move(cards))->State = WasOpened(*sold) ? Opened : Delivered;
        }
    }
    // This must wait until the loop is done, because reporting rewrites the notes that WasOpened
    // reads. With notes for cards 1 and 5, reporting the first pack inside the loop would leave
    // only 1, and the pack with card 5 would open a second time.
    ReportOpenings();
}

void PurchaseFlowHandler::OpenLater(const std::shared_ptr<CardPackData>& pack, CardRecordList cards) {
    Add(pack, nullptr, std::move(cards))->State = Delivered;
}

void PurchaseFlowHandler::OnShown(const std::shared_ptr<CardPackData>& pack, CardRecordList cards) {
    RequestPtr known = FindPackWith(cards);
    if (!known || known->State == Ended) {  // a web shop's pack is shown again until the shop has been told
        ReportOpening(known ? known : Add(pack, nullptr, std::move(cards)));
    }
}

// The caller has to set the State of the returned request. Place stays unset, so such a pack has
// no screen of its own and opens only at home or in the store.
PurchaseFlowHandler::RequestPtr PurchaseFlowHandler::Add(const std::shared_ptr<CardPackData>& pack,
                                                         const std::shared_ptr<OfferData>& offer,
                                                         CardRecordList cards) {
    auto item = std::make_shared<StoreSingleItem>(pack, offer, "Store");
    m_requests.push_back(std::make_shared<PurchaseRequestPackage>(item, CurrencyType::Free, false, ""));
    m_requests.back()->Cards = std::move(cards);
    return m_requests.back();
}

// Compares Guids and not pointers, as the same card may come as another object. One common card is
// enough. An empty list matches nothing, and neither does a request whose cards haven't come.
PurchaseFlowHandler::RequestPtr PurchaseFlowHandler::FindPackWith(const CardRecordList& cards) const {
    auto isOneOfThem = [&cards](const auto& card) {
        return std::ranges::count(cards, card->Guid(), &CardRecord::Guid) > 0;
    };
    auto found = std::ranges::find_if(m_requests, [&isOneOfThem](const RequestPtr& request) {
        return std::ranges::any_of(request->Cards, isOneOfThem);
    });
    return found == m_requests.end() ? nullptr : *found;
}

void PurchaseFlowHandler::OnFrame() {
    // Once the player has left the screen, its Place is cleared for good. This comes before the
    // search below, so that the search already judges by the new Place.
    for (const RequestPtr& request : m_requests) {
        if (!WasBoughtHere(*request)) {
            request->Place = {};  // who comes back there may be in the middle of something else
        }
    }
    auto isOpening = [](const RequestPtr& request) { return request->State == Opening; };
    // Finds the oldest pack that may open now. The others wait their turn, since nothing is
    // presented while one is Opening.
    auto next = std::ranges::find_if(
        m_requests, [](const RequestPtr& request) { return request->State == Delivered && IsWelcome(*request); });
    if (next == m_requests.end() || std::ranges::any_of(m_requests, isOpening) ||
        Screens().IsScreenOrPopupTransitioning() || MustAnswerFirst()) {
        return;
    }
    // Closing takes this frame. The request stays Delivered, and a later frame presents it when
    // the other popup is gone and no transition is running.
    if (auto* otherPack = Screens().TopPopup().As<UICardPackPurchasePopupBase>()) {
        otherPack->ClosePopup();  // two of these can't be open
    } else {
        PresentAwards(*next);
    }
}

void PurchaseFlowHandler::PresentAwards(RequestPtr request) {
    // Set before the popup opens, so that the next frame doesn't open the pack again. If the popup
    // goes before the player has seen everything, the state returns to Delivered and OnFrame tries
    // once more.
    request->State = Opening;
    const StoreSingleItem& item = *request->StoreItem;
    auto gone = [this, request](bool isSeen) {
        if (isSeen) {
            OnDeliverySuccess(request);
        } else {
            request->State = Delivered;
        }
    };
    CardPackPopupPurchaseControllerFactory::OpenPack(item.Pack, item.Offer, request->SourceString,
                                                     StillNew(request->Cards, *item.Pack), WhileAlive(this, gone));
}

void PurchaseFlowHandler::OnDeliverySuccess(const RequestPtr& request) {
    // Comes first, so that the opening is written down before callbacks and events can set off
    // anything else.
    ReportOpening(request);
    CallOnce(request->IsSuccessfulCallback);
    bool offersAgain = CanUseRebuyPopup(*request->StoreItem);
    Route(GameEventCode::Store_StoreItemPurchaseResult, offersAgain);
    if (offersAgain) {
        // The flags are set on a clone, which leaves the item of the finished purchase as it was.
        std::shared_ptr<StoreSingleItem> again = request->StoreItem->Clone();
        again->CanTryRebuy = again->IsRebuyItem = true;
        Screens().Open<UIPackRebuyConfirmationPopup>(again);
    }
}

bool PurchaseFlowHandler::ReportOpenings() {
    // Loops over a copy, because sending may set off events that change m_requests. Requests sent
    // here are already Reporting afterwards, so they count in the returned answer.
    for (const RequestPtr& request : std::vector(m_requests)) {
        if (request->State == Opened) {
            ReportOpening(request);
        }
    }
    return std::ranges::any_of(m_requests, [](const RequestPtr& request) { return request->State == Reporting; });
}

void PurchaseFlowHandler::ReportOpening(const RequestPtr& request) {
    request->State = Reporting;
    // Written down before the report is sent. If the game ends before the answer, the next run
    // finds the note and reports the pack without showing it.
    WriteDownOpenings();
    OpenSoldPackRequest opened;
    std::ranges::transform(request->Cards, std::back_inserter(opened.cardRecordIds), &CardRecord::Guid);
    // Only the server's answer makes the purchase Ended, and writing the notes again then removes
    // the one for this pack.
    auto answered = [this, request](const std::shared_ptr<SellCardsResponseDto>& answer) {
        request->State = Ended;
        WriteDownOpenings();
        Route(GameEventCode::Network_ReceivedCardRecords, *answer->cardRecords);
    };
    // The notes needn't change here, because they cover Opened as well as Reporting.
    // ReportOpenings sends the report again when it is next called.
    auto failed = [request](int /*statusCode*/, const std::string& /*message*/) { request->State = Opened; };
    Game::Find<IGenericNetworkRequestHandler>()->Send(opened, WhileAlive(this, answered), failed, {.quiet = true});
}

// Replaces the whole stored list. With a Reporting pack of cards 1 and 2, an Opened one of 5 and 6
// and an Ended one of 8, it stores 1 and 5. Requests without cards are left out, since they have
// no first card to write down.
void PurchaseFlowHandler::WriteDownOpenings() const {
    std::vector<GUID> opened;
    for (const RequestPtr& request : m_requests) {
        if ((request->State == Reporting || request->State == Opened) && !request->Cards.empty()) {
            opened.push_back(request->Cards.front()->Guid());
        }
    }
    PrefsOfPlayer::SetGuids(kOpenedPacksKey, opened);
}

bool PurchaseFlowHandler::CanUseRebuyPopup(const StoreSingleItem& item) const {
    const OfferData* offer = item.Offer.get();
    // A pack without an offer passes this part. An offer must be of the plain type, so boxes are
    // out, and it must be claimable once more after this purchase.
    bool offerAllows =
        !offer || (offer->OfferType == OfferData::Type::Offer && !offer->IsTutorialOffer() &&
                   !offer->IsTutorialLockBox() && Game::Find<IPlayerOfferService>()->CanOfferBeClaimed(*offer));
    return FeatureSetManager::PackRebuy() && item.CanTryRebuy && offerAllows &&
           !UIPackRebuyConfirmationPopup::IsUnaffordableItemOnlyPurchase(item);
}

}  // namespace gridlane
