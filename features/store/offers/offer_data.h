// An offer of the server: one pack at a price, for a while. And what the server notes of the player's claims.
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

/// All screens that show an offer share the one object.
class OfferData : public Object, public IPackOffer {
public:
    /// A lock box opens, and a timed offer ends, Duration minutes after it was triggered for the player.
    NAMED_ENUM_IN_CLASS(Type, int, None = -1, Offer, LockBox, TimedOffer)
    NAMED_ENUM_IN_CLASS(IAPStoreStatus, int, NotIAPProduct, NeedsStoreRegistration, FailedDataRetrieval, ReadyForSale)

    /// Where it stands in the store with tabs.
    struct OfferLocation {
        GUID TabID{}, GroupingID{}, MultipackID{};
        int Priority = -1;
        std::string FlagText{};
    };

    /// What the bounds of an offer ask about the player.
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
    /// Shown without a countdown, and without the claims that are left.
    bool IsPermanentOffer() const override;
    PackRewards Bonus() const override { return m_bonus; }

    /// In the player's language.
    std::string Name() const;
    bool IsValidIAPOffer() const { return CorvexStoreStatus == IAPStoreStatus::ReadyForSale; }
    bool IsTutorialOffer() const { return Description == kTutorialSpecialOfferDescription; }
    bool IsTutorialLockBox() const { return Description == kTutorialLockedBoxDescription; }
    /// Null while the game doesn't know it.
    std::shared_ptr<CardPackData> Pack() const;
    /// The first that it advertises; null without one.
    const CardData* FeaturedCar() const;
    /// Empty until the shop has the product.
    std::string ProductId() const { return CorvexStoreProduct ? CorvexStoreProduct->m_sProductIdentifier : ""; }
    std::string FormattedPrice();
    /// The same in every country; empty when it isn't sold for real money.
    std::string ReferencePrice() const;
    /// Whether the shop has a price for it.
    bool CheckAndUpdateStoreStatus(bool ignoreCurrentStatus);
    int ClaimsLeft(const IPlayerOfferService& offers) const;
    DateTime GetOfferExpiryOrWhenAvailableDateTime(const IPlayerOfferService& offers) const;

    // ---- The rules, for game and server. The receipt is null while the player has none.

    bool NeedsTrigger() const { return OfferType == Type::LockBox || OfferType == Type::TimedOffer; }
    /// When it ends; of a triggered box, when it opens.
    DateTime EndFor(const ReceiptData* receipt) const;
    bool HasExpired(const ReceiptData* receipt, DateTime now) const;
    /// Whether the player is to see it. Bounds count only until there is a receipt, and a triggered box never ends.
    bool IsOpenTo(const ReceiptData* receipt, Standing player, DateTime now) const;
    /// Whether claims are left and no lock is on it.
    bool CanBeClaimed(const ReceiptData* receipt, DateTime now) const;

    GUID Guid, CardPackGuid, InventoryItemToPurchase;
    int Version = 0, Priority = 0, Duration = 0, MaxClaims = 0;
    Type OfferType = Type::None;
    std::string Description, AnalyticsName, Tag;
    int MinTriggerRQ = 0, MaxTriggerRQ = 0, MinTriggerGold = 0, MaxTriggerGold = 0;  // 0: no bound
    DateTime StartDateTime, ExpiryDateTime;
    bool IsKilled = false, IsValidData = false, ShowOnHomeScreen = false, IsCohortAssigned = false;
    std::string CorvexStoreIAPOfferString;  // the product, when it is sold for real money
    IAPStoreStatus CorvexStoreStatus = IAPStoreStatus::NotIAPProduct;
    std::shared_ptr<StoreProduct> CorvexStoreProduct;
    std::vector<GUID> FeaturedCars;
    OfferLocation StoreLocation;
    int AnalyticsPosition = 0;

private:
    void ReadExtras(const OfferDto& offer);

    std::string m_name;
    int m_cashCost = 0, m_goldCost = 0, m_inventoryItemCost = 0;
    PackRewards m_bonus;
};

using OfferList = std::vector<std::shared_ptr<OfferData>>;

/// The first whose member has that value; null when there is none.
std::shared_ptr<OfferData> FirstOffer(const OfferList& offers, const auto& value, auto member) {
    auto found = std::ranges::find(offers, value, member);
    return found == offers.end() ? nullptr : *found;
}

}  // namespace gridlane
