// Carries out the purchase of a pack, from the request to the opening, however the player pays.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "contracts/game/game_event_data.h"
#include "engine/core/param.h"
#include "features/store/offers/offer_data.h"
#include "features/store/purchase/store_item.h"
#include "foundation/events/event_router.h"
#include "network/records/record.h"

namespace gridlane {

struct SoldPackDto;

/// All packs that are bought go through here, whoever asks for them by Store_StoreItemPurchaseAttempt. PurchaseState
/// says where each of them stands. Only the server can charge and deliver, so a purchase is ended by its own answer,
/// and not by the popups around it.
///
/// The cards are in the player's deck before their pack opens. It opens where it was bought. If the player has gone
/// elsewhere meanwhile, or it was bought in an earlier run, it waits until they are at home or in the store.
///
/// A purchase ends when the player has seen the cards and the server knows it. Until then the server lists the pack in
/// each boot sync, and lets its cards wait. What the player has seen is written down, so that a pack doesn't open again
/// if the server couldn't be told before the game ended.
class PurchaseFlowHandler : public Object {
public:
    PurchaseFlowHandler();

    /// Opens the next pack once it can. Call it in every frame.
    void OnFrame();
    /// Takes the packs that the server lists, unless they are known here.
    void OnUnopenedPacks(const RecordList<SoldPackDto>& packs);
    /// For a prize whose popup was removed before the player had seen all cards.
    void OpenLater(const std::shared_ptr<CardPackData>& pack, CardRecordList cards);
    /// For a pack of the web shop, which the home screen has shown, unless it is to be opened later.
    void OnShown(const std::shared_ptr<CardPackData>& pack, CardRecordList cards);
    /// True while a pack is being bought or opened. One that the server can't deliver yet holds nothing up, and neither
    /// does one that waits until the player is at home.
    bool IsBusy() const;
    /// Whether a pack opens as soon as the player is at home or in the store. Nothing else should come up there before.
    bool HasPackToOpen() const;
    /// Whether that product of the shop is paid and its cards haven't come yet.
    bool IsAwaitingCards(const std::string& product) const;
    /// Tells the server of opened packs if an earlier report has failed. Returns whether any answer is still awaited.
    bool ReportOpenings();

private:
    using RequestPtr = std::shared_ptr<PurchaseRequestPackage>;

    void OnStoreItemUserPurchase(const std::shared_ptr<PurchaseRequestPackage>& request);
    /// Why the request can't be carried out; empty when it can.
    std::string ObjectionTo(const PurchaseRequestPackage& request) const;
    void CommenceIAPPurchaseFlow(const RequestPtr& request);
    void CommenceOfferPurchase(const RequestPtr& request);
    void CommencePackPurchase(const RequestPtr& request);
    void OnPaymentEnded(EnumValue how, std::string product);
    void OnOfferClaimed(const OfferClaimedData& claim);
    void Deliver(RequestPtr request, CardRecordList cards);
    /// For a pack that wasn't bought in this run.
    RequestPtr Add(const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer,
                   CardRecordList cards);
    /// The purchase that has brought any of these cards; null when there is none.
    RequestPtr FindPackWith(const CardRecordList& cards) const;
    void PresentAwards(RequestPtr request);
    void OnDeliverySuccess(const RequestPtr& request);
    void ReportOpening(const RequestPtr& request);
    /// Writes down which packs have been opened and not reported.
    void WriteDownOpenings() const;
    bool CanUseRebuyPopup(const StoreSingleItem& item) const;
    /// Does nothing when the request has already ended.
    void Fail(const RequestPtr& request, const std::string& message);

    Subscriptions m_routerSubscriptions;
    std::vector<RequestPtr> m_requests;  // those of this run that haven't failed, the oldest first
};

}  // namespace gridlane
