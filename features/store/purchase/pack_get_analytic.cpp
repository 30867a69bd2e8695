/*
 * Turns a purchase request into the payload of one analytics event. Price and tag come from the
 * offer if there is one, otherwise from the pack. Building the payload has side effects: it counts
 * the pack and may send a second event for free slots, so it should run once per purchase.
 */
#include "features/store/purchase/pack_get_analytic.h"

#include "contracts/analytics/slots_received_analytic.h"
#include "features/analytics/collector/pack_analytics.h"
#include "features/store/purchase/store_item.h"

namespace gridlane {

/// None when the offer can't be paid for in that currency.
static std::optional<int> CostOf(const OfferData& offer, CurrencyType currency) {
    // For other currencies, such as Free, the payload names the currency but has no cost.
    switch (currency) {
        case CurrencyType::Cash:
            return offer.CashCost();
        case CurrencyType::Gold:
            return offer.GoldCost();
        case CurrencyType::InventoryItem:
            return offer.InventoryItemCost();
        default:
            return std::nullopt;
    }
}

bool PackGetAnalytic::SetPayload(AnalyticsCollector& collector, AnalyticsEventCode, AnalyticsPayload& payload) {
    const StoreSingleItem& item = *m_request->StoreItem;
    const CardPackData& pack = *item.Pack;
    payload = PackAnalytics::PayloadOf(pack, m_request->SourceString);
    payload.Add({{"Total", PackAnalytics::CountPack(*collector.Stats(), pack)}});
    AddPrice(payload);
    payload.Add("StoreLocation", item.StoreLocation);
    // Tab and order describe a place in the store, so they are left out for packs from elsewhere.
    if (item.StoreLocation != StoreSingleItem::kLocationNotStore) {
        payload.Add({{"StoreTabNumber", item.TabIndex},
                     {"PackOrder", item.PackOrder},
                     {"PackTabOrder", item.PackTabOrder},
                     {"PurchaseLocation", item.PurchaseLocation}});
    }
    std::string tag = TagText(item.Offer ? item.Offer->Tag : pack.Tag());
    payload.Add({{"PackRebuy", item.IsRebuyItem}, {"SourceTag", tag}});
    ReportSlots(collector, tag);
    return true;
}

void PackGetAnalytic::AddPrice(AnalyticsPayload& payload) const {
    const StoreSingleItem& item = *m_request->StoreItem;
    CurrencyType currency = m_request->CurrencyTypeUsed;
    // Real money replaces the currency of the request, and the cost is then the offer's reference
    // price. Without an offer the flag has no effect.
    if (item.Offer && m_request->IsIAP) {
        payload.Add({{"CurrencyUsed", "IAP"}, {"CurrencyCost", item.Offer->ReferencePrice()}});
        return;
    }
    payload.Add({{"CurrencyUsed", currency}});
    if (!item.Offer) {
        if (std::optional<std::string> cost = PackAnalytics::CostText(*item.Pack, currency)) {
            payload.Add("CurrencyCost", *cost);
        }
    } else if (std::optional<int> cost = CostOf(*item.Offer, currency)) {
        payload.Add({{"CurrencyCost", *cost}});
    }
}

void PackGetAnalytic::ReportSlots(AnalyticsCollector& collector, const std::string& sourceTag) const {
    const CardPackData& pack = *m_request->StoreItem->Pack;
    const OfferData* offer = m_request->StoreItem->Offer.get();
    // A pack with 2 slots and an offer with 3 more are reported together as 5. A sum of 0 sends
    // nothing.
    int slots = pack.FreeSlotsReward() + (offer ? offer->Bonus().freeSlots : 0);
    if (slots < 1) {
        return;
    }
    // An offer's gold cost counts only from 1 upwards. If the offer costs 0 gold and its pack 300,
    // the event says 300.
    SlotsReceivedAnalytic received(
        std::to_string(slots), m_request->SourceString, offer ? offer->AnalyticsName : pack.AnalyticsName(),
        std::to_string(offer && offer->GoldCost() >= 1 ? offer->GoldCost() : pack.GoldCost()),
        offer ? offer->ReferencePrice() : "", sourceTag);
    collector.SendAnalytic(received);
}

}  // namespace gridlane
