// An offer from the server, which sells one pack at a certain price for a limited time. Also the receipt, in which the
// server keeps how often a player has claimed the offer.
#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "cards/packs/i_pack_offer.h"
#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "platform/store/store_product.h"

namespace gridlane {

struct OfferDto;
struct OfferReceiptDto;
class IPlayerOfferService;

class ReceiptData : public Object {
public:
    explicit ReceiptData(const OfferReceiptDto& receipt) { UpdateWithServerState(receipt); }
    void UpdateWithServerState(const OfferReceiptDto& receipt);

    GUID OfferGuid;
    bool IsTriggered = false;
    DateTime TriggeredDateTime;
    int NumTimesClaimed = 0;
    bool IsServerRejected = false;
};

/// There is one object for each offer, which all screens share.
class OfferData : public Object, public IPackOffer {
public:
    /// Boxes and timed offers are triggered for each player. Duration minutes later, a box opens or a timed offer ends.
    NAMED_ENUM_IN_CLASS(Type, int, None = -1, Offer, LockBox, TimedOffer)
    NAMED_ENUM_IN_CLASS(IAPStoreStatus, int, NotIAPProduct, NeedsStoreRegistration, FailedDataRetrieval, ReadyForSale)

    /// Where the offer appears in the store with tabs.
    struct OfferLocation {
        GUID TabID{}, GroupingID{}, MultipackID{};
        int Priority = -1;
        std::string FlagText{};
    };

    /// What an offer may require of the player.
    struct Standing {
        int level = 0;
        int gold = 0;
    };

    static constexpr const char* kTutorialSpecialOfferDescription = "Tutorial_Special_Offer";
    static constexpr const char* kTutorialLockedBoxDescription = "Tutorial_Locked_Box";

    explicit OfferData(const OfferDto& offer) { UpdateWithServerState(offer); }
    void UpdateWithServerState(const OfferDto& offer);

    int CashCost() const override { return m_cashCost; }
    int GoldCost() const override { return m_goldCost; }
    int InventoryItemCost() const override { return m_inventoryItemCost; }
    bool IsIAPOffer() const override { return CorvexStoreStatus != IAPStoreStatus::NotIAPProduct; }
    /// A permanent offer is shown without a countdown, and without the number of claims that are left.
    bool IsPermanentOffer() const override;
    PackRewards Bonus() const override { return m_bonus; }

    /// The name in the player's language.
    std::string Name() const;
    bool IsValidIAPOffer() const { return CorvexStoreStatus == IAPStoreStatus::ReadyForSale; }
    bool IsTutorialOffer() const { return Description == kTutorialSpecialOfferDescription; }
    bool IsTutorialLockBox() const { return Description == kTutorialLockedBoxDescription; }
    /// Null when the game doesn't know the pack.
    std::shared_ptr<CardPackData> Pack() const;
    /// The first of the cars that the offer advertises; null when there is none.
    const CardData* FeaturedCar() const;
    /// Empty until the shop has sent the product.
    std::string ProductId() const { return CorvexStoreProduct ? CorvexStoreProduct->m_sProductIdentifier : ""; }
    std::string FormattedPrice();
    /// A price that is the same in every country. Empty when the offer isn't sold for real money.
    std::string ReferencePrice() const;
    /// Looks for the product in the shop, and returns whether it has a price. Unless `ignoreCurrentStatus` is set, an
    /// offer whose product has already been found is skipped, which returns false.
    bool CheckAndUpdateStoreStatus(bool ignoreCurrentStatus);
    int ClaimsLeft(const IPlayerOfferService& offers) const;
    DateTime GetOfferExpiryOrWhenAvailableDateTime(const IPlayerOfferService& offers) const;

    // The rules, which game and server share. The receipt is null when the player has none for this offer.

    bool NeedsTrigger() const { return OfferType == Type::LockBox || OfferType == Type::TimedOffer; }
    /// When the offer ends. For a box that has been triggered: when it opens.
    DateTime EndFor(const ReceiptData* receipt) const;
    bool HasExpired(const ReceiptData* receipt, DateTime now) const;
    /// Whether the player should see the offer. Its requirements matter only until there is a receipt. A box that has
    /// been triggered stays until it is claimed.
    bool IsOpenTo(const ReceiptData* receipt, Standing player, DateTime now) const;
    /// True when there are claims left and the offer isn't a locked box.
    bool CanBeClaimed(const ReceiptData* receipt, DateTime now) const;

    GUID Guid, CardPackGuid, InventoryItemToPurchase;
    int Version = 0, Priority = 0, Duration = 0, MaxClaims = 0;
    Type OfferType = Type::None;
    std::string Description, AnalyticsName, Tag;
    int MinTriggerRQ = 0, MaxTriggerRQ = 0, MinTriggerGold = 0, MaxTriggerGold = 0;  // 0 means no limit
    DateTime StartDateTime, ExpiryDateTime;
    bool IsKilled = false, IsValidData = false, ShowOnHomeScreen = false, IsCohortAssigned = false;
    std::string CorvexStoreIAPOfferString;  // the id of the shop's product, if the offer is sold for real money
    IAPStoreStatus CorvexStoreStatus = IAPStoreStatus::NotIAPProduct;
    std::shared_ptr<StoreProduct> CorvexStoreProduct;
    std::vector<GUID> FeaturedCars;
    OfferLocation StoreLocation;
    int AnalyticsPosition = 0;

private:
    void ReadExtras(const OfferDto& offer);

    std::string m_name;
    bool m_isMarkedForHome = false;
    std::string m_screen;  // that features the offer, in capitals
    int m_cashCost = 0, m_goldCost = 0, m_inventoryItemCost = 0;
    PackRewards m_bonus;
};

using OfferList = std::vector<std::shared_ptr<OfferData>>;

/// The first offer whose `member` has that value; null when there is none.
std::shared_ptr<OfferData> FirstOffer(const OfferList& offers, const auto& value, auto member) {
    auto found = std::ranges::find(offers, value, member);
    return found == offers.end() ? nullptr : *found;
}

}  // namespace gridlane
