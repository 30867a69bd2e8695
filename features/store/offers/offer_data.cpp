/*
 * Copies the server's records into offers and receipts, and decides from them when an offer is
 * seen, over or claimable. An update overwrites the plain fields, then ReadExtras adds the
 * optional parts and asks the shop for the product of an offer sold for real money. EndFor gives
 * the moment on which HasExpired rests, and IsOpenTo and CanBeClaimed build on that. These four
 * take receipt and time from the caller and read no clock, so the same input gives the same
 * answer.
 */
#include "features/store/offers/offer_data.h"

#include "cards/card_list.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/store/i_player_offer_service.h"
#include "engine/program/clock.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/letter_case.h"
#include "network/records/record.h"
#include "network/records/store_records.h"
#include "platform/languages/localisation.h"
#include "platform/services/corvex_store.h"
#include "platform/time/time_utils.h"
#include "player/inventory/inventory_analytics.h"

namespace gridlane {

void ReceiptData::UpdateWithServerState(const OfferReceiptDto& receipt) {
    OfferGuid = GUID(*receipt.offerId);
    IsTriggered = !receipt.triggeredDate->empty();
    if (IsTriggered) {
        TriggeredDateTime = TimeUtils::ParseJavaScriptISODateTimeString(*receipt.triggeredDate);
    }
    // A missing count means no claims, but a missing rejection keeps the last known answer.
    NumTimesClaimed = receipt.numTimesClaimed.value_or(0);
    IsServerRejected = receipt.rejected.value_or(IsServerRejected);
}

void OfferData::UpdateWithServerState(const OfferDto& offer) {
    Guid = GUID(*offer.id);
    Version = offer.version;
    m_name = *offer.name;
    Description = *offer.description;
    CardPackGuid = GUID(*offer.cardPackId);
    OfferType = static_cast<Type>(offer.type);
    Priority = offer.priority;
    m_cashCost = offer.softCurrency1Cost;
    m_goldCost = offer.hardCurrency1Cost;
    InventoryItemToPurchase = GUID(*offer.inventoryItemCost);
    m_inventoryItemCost = offer.inventoryItemCostRequired;
    Duration = offer.duration;
    MaxClaims = offer.maxClaims;
    MinTriggerRQ = offer.minTriggerRQ;
    MaxTriggerRQ = offer.maxTriggerRQ;
    MinTriggerGold = offer.minTriggerGold;
    MaxTriggerGold = offer.maxTriggerGold;
    StartDateTime = TimeUtils::ParseJavaScriptISODateTimeString(*offer.startDate);
    ExpiryDateTime = TimeUtils::ParseJavaScriptISODateTimeString(*offer.expieryDate);
    IsKilled = offer.isKilled.value_or(IsKilled);
    m_isMarkedForHome = offer.showOnHomeScreen.value_or(m_isMarkedForHome);
    m_screen = offer.showOnScreen->empty() ? m_screen : ToUpper(*offer.showOnScreen);
    // Either mark is enough. The screen's name is held in capitals, so "HomeScreen" from the
    // server matches too.
    ShowOnHomeScreen = m_isMarkedForHome || m_screen == "HOMESCREEN";
    AnalyticsName = offer.analyticsName->empty() ? m_name : *offer.analyticsName;
    IsCohortAssigned = !offer.cohortId->empty();
    Tag = *offer.tag;
    ReadExtras(offer);
    // A later complete record can set this, but an update never clears it again.
    IsValidData |= Guid.IsValid() && !m_name.empty() && !Description.empty() && CardPackGuid.IsValid() &&
                   StartDateTime != TimeUtils::INVALID_DATETIME && ExpiryDateTime != TimeUtils::INVALID_DATETIME;
}

/// Reads the optional parts of a record. Parts that are missing keep their old values.
void OfferData::ReadExtras(const OfferDto& offer) {
    if (!offer.iap->empty()) {
        CorvexStoreIAPOfferString = *offer.iap;
        // The status must go back to this first, or the check below would skip an offer that was
        // already for sale.
        CorvexStoreStatus = IAPStoreStatus::NeedsStoreRegistration;
        CheckAndUpdateStoreStatus(false);
    }
    if (const auto& bonus = offer.bonusItems) {
        m_bonus = {.cash = bonus->softCurrency1,
                   .gold = bonus->hardCurrency1,
                   .xp = bonus->xp,
                   .freeSlots = bonus->garageSlots,
                   .items = InventoryUtils::GetItemHandles(*bonus->inventoryItems)};
    }
    if (offer.featuredCars) {
        FeaturedCars.clear();
        for (const OptionalText& car : *offer.featuredCars) {
            FeaturedCars.emplace_back(*car);
        }
    }
    if (const auto& place = offer.offerLocation) {
        // An offer in a multipack loses its own tab and grouping, so that only the multipack gives
        // its place.
        auto unlessInMultipack = [&](const OptionalText& id) { return place->multiPackId ? GUID() : GUID(*id); };
        StoreLocation = {unlessInMultipack(place->tabId), unlessInMultipack(place->groupingId),
                         GUID(*place->multiPackId), place->storePriority.value_or(-1), *place->flagText};
    }
}

bool OfferData::IsPermanentOffer() const {
    // Both limits are exclusive: with 400 days left, 999 claims make the offer permanent and 998
    // don't.
    return ExpiryDateTime - Clock::LocalNow() > TimeSpan::FromDays(365) && MaxClaims > 998;
}

std::string OfferData::Name() const {
    return m_name.empty() ? "" : Localisation::Localise(m_name);
}

bool OfferData::CheckAndUpdateStoreStatus(bool ignoreCurrentStatus) {
    if ((!ignoreCurrentStatus && CorvexStoreStatus != IAPStoreStatus::NeedsStoreRegistration) ||
        !CorvexStore::Exists()) {
        return false;
    }
    CorvexStoreProduct = CorvexStore::Get()->GetProduct(CorvexStoreIAPOfferString);
    bool hasPrice = CorvexStoreProduct && !CorvexStoreProduct->m_sFormattedPrice.empty();
    if (hasPrice) {
        CorvexStoreStatus = IAPStoreStatus::ReadyForSale;
    }
    return hasPrice;
}

std::string OfferData::ReferencePrice() const {
    return CorvexStoreProduct ? CorvexStoreProduct->m_sReferencePrice : "";
}

// Not const, because asking for the price of an offer that isn't ready searches the shop again,
// which may change product and status.
std::string OfferData::FormattedPrice() {
    if (IsValidIAPOffer() || CheckAndUpdateStoreStatus(true)) {
        return CorvexStoreProduct->m_sFormattedPrice;
    }
    if (!CorvexStoreProduct) {
        return "No Product !!";
    }
    DebugUtils::LogError(this, "Product Available, but Offer not ready");
    return "";
}

int OfferData::ClaimsLeft(const IPlayerOfferService& offers) const {
    std::shared_ptr<ReceiptData> receipt = offers.GetOfferReceipt(*this);
    // Without a receipt nothing has been claimed. With MaxClaims 3 and one claim on the receipt, 2
    // are left.
    return MaxClaims - (receipt ? receipt->NumTimesClaimed : 0);
}

DateTime OfferData::GetOfferExpiryOrWhenAvailableDateTime(const IPlayerOfferService& offers) const {
    return EndFor(offers.GetOfferReceipt(*this).get());
}

std::shared_ptr<CardPackData> OfferData::Pack() const {
    return DesignTable<CardPackList>()->GetCardPackByGuid(CardPackGuid);
}

const CardData* OfferData::FeaturedCar() const {
    return FeaturedCars.empty() ? nullptr : DesignTable<CardList>()->GetEntryByGuid(FeaturedCars.front());
}

// ---- The rules

DateTime OfferData::EndFor(const ReceiptData* receipt) const {
    // For these types a receipt replaces the general expiry date: a timed offer triggered at 12:00
    // with a Duration of 90 ends at 13:30, whatever ExpiryDateTime says.
    return NeedsTrigger() && receipt ? receipt->TriggeredDateTime + TimeSpan::FromMinutes(Duration) : ExpiryDateTime;
}

bool OfferData::HasExpired(const ReceiptData* receipt, DateTime now) const {
    // The end itself already counts as over.
    return OfferType != Type::None && EndFor(receipt) <= now;
}

bool OfferData::IsOpenTo(const ReceiptData* receipt, Standing player, DateTime now) const {
    // For a triggered box the end is when it opens, so passing it mustn't hide the box.
    bool isOver = HasExpired(receipt, now) && !(OfferType == Type::LockBox && receipt);
    if (IsKilled || !IsValidData || !(OfferType == Type::Offer || NeedsTrigger()) || now < StartDateTime || isOver) {
        return false;
    }
    // A receipt bypasses the requirements below, so a player who outgrows the level range keeps
    // the offer.
    if (receipt) {
        return !receipt->IsServerRejected && receipt->NumTimesClaimed < MaxClaims;
    }
    // A maximum below 1 sets no upper limit: with min 5 and max 0, level 12 passes; with max 10 it
    // doesn't.
    auto isWithin = [](int value, int min, int max) { return value >= min && (max < 1 || value <= max); };
    return isWithin(player.level, MinTriggerRQ, MaxTriggerRQ) && isWithin(player.gold, MinTriggerGold, MaxTriggerGold);
}

bool OfferData::CanBeClaimed(const ReceiptData* receipt, DateTime now) const {
    if (!receipt) {
        return MaxClaims > 0;
    }
    // Only a box has to wait for its end. For other types the end isn't looked at here; IsOpenTo
    // does that.
    return receipt->NumTimesClaimed < MaxClaims && (OfferType != Type::LockBox || HasExpired(receipt, now));
}

}  // namespace gridlane
