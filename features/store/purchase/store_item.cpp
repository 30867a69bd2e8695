/*
 * Decides what a store item costs, whether it can be claimed, and in which order a tile offers its
 * items. StoreTileData holds shared pointers to StoreSingleItem and sorts them as they are added,
 * so the front item is the best one. Its queries ask the items in turn, and an empty tile answers
 * false to them.
 */
#include "features/store/purchase/store_item.h"

#include <algorithm>
#include <cmath>

#include "contracts/match/flexible_criteria_data.h"
#include "contracts/store/i_player_offer_service.h"
#include "foundation/text/parse.h"

namespace gridlane {

std::shared_ptr<StoreSingleItem> StoreSingleItem::Clone() const {
    auto clone = std::make_shared<StoreSingleItem>(*this);
    clone->CanTryRebuy = false;
    // Any location other than the carousel, even an empty one, becomes kLocationDetails in the
    // copy.
    clone->SetIsPurchasedFromCarousel(PurchaseLocation == kLocationCarousel);
    return clone;
}

void StoreSingleItem::SetStoreMetaData(int packOrder, int tabIndex, int packTabIndex, std::string tabID) {
    PackOrder = packOrder;
    TabIndex = tabIndex;
    PackTabOrder = packTabIndex;
    StoreLocation = std::move(tabID);
}

bool StoreSingleItem::IsFreeAndClaimable(const IPlayerOfferService& offers) const {
    // IsLockBox() is true only with an offer, so Offer can be dereferenced after it.
    return IsFree() && (!IsLockBox() || offers.CanOfferBeClaimed(*Offer));
}

int StoreSingleItem::RoundedUpIAPCost() const {
    bool hasPrice = Price().isRealMoney && Offer->CorvexStoreProduct;
    // The reference price is text: "4.99" gives 5. Text that can't be parsed counts as 0.
    return hasPrice
               ? static_cast<int>(std::ceil(Parse<float>(Offer->CorvexStoreProduct->m_sReferencePrice).value_or(0)))
               : 0;
}

std::array<int, kNumTiers> StoreSingleItem::CardsPerRarity() const {
    bool hasCriteria = Pack->FlexibleCriteria() && Pack->FlexibleCriteria()->CriteriaCount() > 0;
    return hasCriteria ? Pack->GuaranteedCardsPerTier() : std::array<int, kNumTiers>();
}

void StoreTileData::AddItem(const std::shared_ptr<StoreSingleItem>& item) {
    // Compares pointers, so a clone of an item counts as another item.
    if (std::ranges::count(m_items, item) > 0) {
        return;
    }
    m_items.push_back(item);
    // Descending by tier, then by guaranteed cards from the highest tier down, then by gold price.
    // MaxClaims and the start time are negated, so smaller values come first: 1 claim (-1) goes
    // before 5 (-5). Full ties keep the order in which they were added.
    std::ranges::stable_sort(m_items, std::greater(), [](const auto& one) {
        std::array<int, kNumTiers> rarestFirst = one->CardsPerRarity();
        std::ranges::reverse(rarestFirst);
        return std::tuple(one->Tier(), rarestFirst, one->Price().gold, one->Offer ? -one->Offer->MaxClaims : 0,
                          one->Pack->Quantity(),
                          one->Offer ? -one->Offer->StartDateTime.ticks : 0);  // an older box opens first
    });
}

bool StoreTileData::TryRemoveItem(const OfferData& offer) {
    // Matches the very same OfferData object, not an equal Guid.
    return std::erase_if(m_items, [&](const auto& item) { return item->Offer.get() == &offer; }) > 0;
}

bool StoreTileData::HasFreeClaimableContent(const IPlayerOfferService& offers) const {
    return std::ranges::any_of(m_items, [&](const auto& item) { return item->IsFreeAndClaimable(offers); });
}

bool StoreTileData::HasNewContent() const {
    return std::ranges::any_of(m_items, &StoreSingleItem::IsNew);
}

bool StoreTileData::DoesContainsPack(const GUID& pack) const {
    return std::ranges::any_of(m_items, [&](const auto& item) { return item->Pack->Guid() == pack; });
}

bool StoreTileData::DoesContainsOffer(const GUID& offer) const {
    return std::ranges::any_of(m_items, [&](const auto& item) { return item->Offer && item->Offer->Guid == offer; });
}

}  // namespace gridlane
