// An offer of the server: one pack at a price, for a while. And what the server notes of the player's claims.
#pragma once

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
    bool IsTutorialOffer() const { return Description == "Tutorial_Special_Offer"; }
    bool IsTutorialLockBox() const { return Description == "Tutorial_Locked_Box"; }
    std::string FormattedPrice();
    /// Whether the shop has a price for it.
    bool CheckAndUpdateStoreStatus(bool ignoreCurrentStatus);
    int ClaimsLeft(const IPlayerOfferService& offers) const;
    DateTime GetOfferExpiryOrWhenAvailableDateTime(const IPlayerOfferService& offers) const;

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

}  // namespace gridlane
