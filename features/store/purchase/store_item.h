// Something that the player can buy, and the request to buy it.
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/player/currency_type.h"
#include "engine/core/guid.h"
#include "features/store/offers/offer_data.h"
#include "features/store/purchase/pack_purchase.h"

namespace gridlane {

class IPlayerOfferService;
class ScreenBase;

/// A pack, with or without an offer, and its position in the store.
class StoreSingleItem : public Object {
public:
    static constexpr const char* kLocationCarousel = "Carousel";
    static constexpr const char* kLocationDetails = "Details";
    static constexpr const char* kLocationNotStore = "NotStore";

    StoreSingleItem(std::shared_ptr<CardPackData> pack, std::shared_ptr<OfferData> offer, std::string source)
        : Pack(std::move(pack)), Offer(std::move(offer)), SourceString(std::move(source)) {}

    /// The copy can't be bought again until CanTryRebuy is set.
    std::shared_ptr<StoreSingleItem> Clone() const;
    void SetStoreMetaData(int packOrder, int tabIndex, int packTabIndex, std::string tabID);
    void SetIsPurchasedFromCarousel(bool isCarousel) {
        PurchaseLocation = isCarousel ? kLocationCarousel : kLocationDetails;
    }

    /// As the player reads it.
    std::string Name() const { return Offer ? Offer->Name() : Pack->Name(); }
    PackPrice Price() const { return {*Pack, Offer.get()}; }
    int Tier() const { return Pack->RarityId(); }
    bool IsLockBox() const { return Offer && Offer->OfferType == OfferData::Type::LockBox; }
    bool IsFree() const { return Price().isFree; }
    bool IsFreeAndClaimable(const IPlayerOfferService& offers) const;
    /// Returns 0 when the item isn't sold for real money.
    int RoundedUpIAPCost() const;
    /// How many cards of each tier are guaranteed. All are 0 for a pack without criteria.
    std::array<int, kNumTiers> CardsPerRarity() const;

    std::shared_ptr<CardPackData> Pack;
    std::shared_ptr<OfferData> Offer;  // null for a pack without an offer
    std::string SourceString;
    bool IsNew = false;
    int PackOrder = -1, TabIndex = -1, PackTabOrder = -1;
    std::string StoreLocation = kLocationNotStore;
    std::string PurchaseLocation;
    bool CanTryRebuy = false;
    bool IsRebuyItem = false;
};

/// Where a purchase stands.
enum class PurchaseState : uint8_t {
    Paying,         // the player is in the shop, or the server is charging them
    AwaitingCards,  // the shop has the money, and the server has still to deliver
    Delivered,      // the cards are in the player's deck, and the pack can be opened
    Opening,        // until the player has seen the cards. If its popup is removed before, it can be opened again
    Reporting,      // the server is being told that the pack was opened
    Opened,         // the server couldn't be told, and will be later
    Ended,          // still known, because the answer to a payment may come later than the boot sync's list
};

/// The parameter of Store_StoreItemPurchaseAttempt. From then on PurchaseFlowHandler keeps it up to date.
class PurchaseRequestPackage : public Object {
public:
    /// `source` is used only if the item has no source of its own.
    PurchaseRequestPackage(const std::shared_ptr<StoreSingleItem>& item, CurrencyType currency, bool isIAP,
                           const std::string& source, std::function<void()> succeeded = nullptr,
                           std::function<void(const std::string&)> failed = nullptr)
        : StoreItem(item),
          CurrencyTypeUsed(currency),
          IsIAP(isIAP),
          SourceString(item->SourceString.empty() ? source : item->SourceString),
          IsSuccessfulCallback(std::move(succeeded)),
          FailMessageCallback(std::move(failed)) {}

    std::shared_ptr<PurchaseRequestPackage> ClonePackage() const {
        return std::make_shared<PurchaseRequestPackage>(StoreItem->Clone(), CurrencyTypeUsed, IsIAP, SourceString);
    }

    std::shared_ptr<StoreSingleItem> StoreItem;
    CurrencyType CurrencyTypeUsed;
    bool IsIAP;
    std::string SourceString;
    std::function<void()> PaidCallback;          // called when the player has paid
    std::function<void()> IsSuccessfulCallback;  // called when the pack's popup has closed
    std::function<void(const std::string&)> FailMessageCallback;

    PurchaseState State = PurchaseState::Paying;
    CardRecordList Cards;   // once they are delivered
    Ref<ScreenBase> Place;  // the screen on which it was bought, until the player leaves it
};

/// A tile in the store with tabs. It has one item, or several from which the player can choose, the best first.
class StoreTileData : public Object {
public:
    void AddItem(const std::shared_ptr<StoreSingleItem>& item);
    void RemoveItem(const std::shared_ptr<StoreSingleItem>& item) { std::erase(m_items, item); }
    bool TryRemoveItem(const OfferData& offer);
    void ClearAllItems() { m_items.clear(); }
    const std::vector<std::shared_ptr<StoreSingleItem>>& Items() const { return m_items; }

    bool HasFreeClaimableContent(const IPlayerOfferService& offers) const;
    bool HasNewContent() const;
    bool DoesContainsPack(const GUID& pack) const;
    bool DoesContainsOffer(const GUID& offer) const;

    int Priority = 0;  // tiles with a higher priority come first
    std::string Name, Description, FlagText;
    std::optional<std::string> SubCategoryDescription;  // set only for the first tile of a subcategory

private:
    std::vector<std::shared_ptr<StoreSingleItem>> m_items;
};

struct StoreTabSummary {
    GUID TabID{};
    std::string TabLocalisedName{};
};

}  // namespace gridlane
