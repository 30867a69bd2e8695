// Carries out the purchase of a pack, from the request to the opening, however the player pays.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "contracts/game/game_event_data.h"
#include "engine/core/param.h"
#include "features/store/offers/offer_data.h"
#include "features/store/purchase/purchase_popups.h"
#include "features/store/purchase/store_item.h"
#include "foundation/events/router_subscription.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

/// There is one purchase at a time. Store_StoreItemPurchaseAttempt starts it, then come the payment and the popup of
/// the pack, and at the end Store_StoreItemPurchaseResult. A purchase is ended only by its own answer, failure or
/// popup. Whoever claims an offer for it reports a failure by calling OnOfferClaimFailed.
class PurchaseFlowHandler : public Object, public IUIPurchaseFlowPopupController {
public:
    PurchaseFlowHandler();

    bool IsBusy() const { return m_request != nullptr; }
    /// True while the player is buying that offer here. Then the handler also opens the pack, and nobody else should.
    bool IsBuying(const OfferData& offer) const { return m_request && m_request->StoreItem->Offer.get() == &offer; }
    void OnOfferClaimFailed(const OfferData& offer, const std::string& message);
    void RefreshUI(UIPurchaseFlowPopup& popup) override;
    void OnHasTransitionedIn(UIPurchaseFlowPopup& popup) override;

private:
    using RequestPtr = std::shared_ptr<PurchaseRequestPackage>;

    void OnStoreItemUserPurchase(const Param& parameter);
    /// Why the request can't be carried out; empty when it can.
    std::string ObjectionTo(const PurchaseRequestPackage& request) const;
    void CommenceIAPPurchaseFlow();
    void CommenceOfferPurchase();
    void CommencePackPurchase();
    void OnOfferClaimed(const OfferClaimedData& claim);
    void OnStorePurchaseCancelled(const Param& product);
    void OnStorePurchaseDeferred(const Param& product);
    bool IsPaymentFor(const Param& product) const;
    void PresentAwards(const RequestPtr& request);
    void OnDeliverySuccess(const RequestPtr& request);
    bool CanUseRebuyPopup(const StoreSingleItem& item) const;
    /// Does nothing when the request has already ended.
    void Fail(RequestPtr request, const std::string& message);

    std::vector<RouterSubscription> m_routerSubscriptions;
    RequestPtr m_request;  // null when no purchase is running
    std::optional<CardRecordList> m_cardRecords;
    Ref<PopupBase> m_packRebuyPopupBase;
};

}  // namespace gridlane
