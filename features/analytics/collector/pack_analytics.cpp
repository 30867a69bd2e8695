/*
 * Reports packs that reach the player outside the store, and purchases of card slots. Both pack
 * handlers take a snapshot, count the pack in Stats(), send "Pack.Get" and then report the free
 * slots that came with the pack. ReportSlotsReceived is shared with the slot purchase, so slots
 * from either source end up in the same kind of report. The static helpers are public and let
 * other code describe, price and count a pack in the same way.
 */
#include "features/analytics/collector/pack_analytics.h"

#include "cards/card_record.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/slots_received_analytic.h"
#include "features/store/offers/offer_data.h"

namespace gridlane {

DESCRIBED(PackAnalytics)

namespace {

/// The highest or the lowest score among the cards, depending on `order`; "None" without cards.
template <class Order>
std::string FirstScore(const CardRecordList& cards, Order order) {
    std::optional<float> first;
    for (const std::shared_ptr<CardRecord>& card : cards) {
        float score = AnalyticsHandlers::RankingScore(*card);
        // The order decides which end std::min finds: for scores of 310, 455 and 290, std::less
        // gives 290 and std::greater gives 455. The first card is compared with itself, so no
        // starting value is needed. The result is copied within this statement, because std::min
        // returns a reference that may point to a temporary.
        first = std::min(first.value_or(score), score, order);
    }
    return first ? AnalyticsHandlers::PPString(*first) : AnalyticsHandlers::kNone;
}

}  // namespace

void PackAnalytics::OnCreated() {
    Listen({UIEventCode::CardPack_Get}, &PackAnalytics::OnPackGet);
    Listen({AnalyticsEventCode::CardPack_Offer_Get}, &PackAnalytics::OnOfferPackGet);
    Listen({AnalyticsEventCode::SlotPurchase_Start}, &PackAnalytics::OnSlotPurchaseStart);
    Listen({UIEventCode::Slot_Buy}, &PackAnalytics::OnSlotPurchaseComplete);
}

// ---- Packs

AnalyticsPayload PackAnalytics::PayloadOf(const CardPackData& pack, const std::string& sourceType) {
    return {{"PackID", pack.AnalyticsName()},
            {"Pack_GUID", pack.Guid()},
            {"PackType", pack.PackType()},
            {"SourceType", sourceType}};
}

int PackAnalytics::CountPack(Prefs& stats, const CardPackData& pack) {
    // The kind is read from the analytics name, and the match is case-sensitive. Renaming a pack
    // can therefore move it to the other counter.
    bool isPremium = pack.AnalyticsName().find("PREMIUM") != std::string::npos;
    // Each call raises two counters, the total and one of the two kinds. With 7 packs so far, 2 of
    // them premium, another premium pack stores 8 and 3 and the call returns 8. Call it exactly
    // once for each pack, since it changes the stored numbers.
    for (const char* key : {stats::kTotalPacks, isPremium ? stats::kPremiumPacks : stats::kStandardPacks}) {
        stats.SetInt(key, stats.GetInt(key, 0) + 1);
    }
    return stats.GetInt(stats::kTotalPacks, 0);
}

std::optional<std::string> PackAnalytics::CostText(const CardPackData& pack, CurrencyType currency) {
    switch (currency) {
        case CurrencyType::Cash:
            return Format("{0:F2}", pack.CashCost());
        case CurrencyType::Gold:
            return Format("{0:F2}", pack.GoldCost());
        case CurrencyType::InventoryItem:
            return Format("{0:F2}", pack.InventoryItemCost());
        // Empty instead of a price of zero, so that a caller can tell a currency without a price
        // from a pack that costs nothing. OnPackGet reports it as kNone.
        default:
            return std::nullopt;
    }
}

void PackAnalytics::OnPackGet(const CardPackGetData& got) {
    // Taken before the check, so a notice without a pack still leads to a snapshot.
    Collector().TakeSnapshot();
    if (!got.cardPack) {
        return;
    }
    const CardPackData& pack = *got.cardPack;
    std::string cost = CostText(pack, got.currency).value_or(kNone);
    AnalyticsPayload payload = PayloadOf(pack, got.source);
    // CountPack runs while the payload is being built, so "Total" already includes this pack.
    payload.Add({{"CurrencyUsed", got.currency},
                 {"CurrencyCost", cost},
                 {"StoreLocation", "NotStore"},
                 {"Total", CountPack(Stats(), pack)},
                 {"SourceTag", TagText(pack.Tag())}});
    Send("Pack.Get", payload);
    // Called for every pack; one without free slots is dropped inside ReportSlotsReceived.
    ReportSlotsReceived(pack.FreeSlotsReward(), got.source, pack.AnalyticsName(), cost, "", pack.Tag());
}

void PackAnalytics::OnOfferPackGet(const CardPackOfferGetData& got) {
    Collector().TakeSnapshot();
    if (!got.cardPack || !got.offer) {
        return;
    }
    const CardPackData& pack = *got.cardPack;
    const OfferData& offer = *got.offer;
    // At most one of gold and cash is filled, and neither is for another currency. For an offer at
    // a gold price, gold holds the price while cash and money stay empty.
    std::string gold = got.currency == CurrencyType::Gold ? std::to_string(offer.GoldCost()) : "";
    std::string cash = got.currency == CurrencyType::Cash ? std::to_string(offer.CashCost()) : "";
    std::string money = offer.IsIAPOffer() ? offer.ReferencePrice() : "";
    AnalyticsPayload payload = PayloadOf(pack, got.source);
    // An offer for real money is reported as "IAP" with its reference price, whatever currency the
    // notice names. Otherwise the gold price is used if there is one, and else the cash price,
    // which is empty for other currencies. The tag is that of the offer and not that of the pack.
    payload.Add({{"StoreLocation", "NotStore"},
                 {"CurrencyUsed", offer.IsIAPOffer() ? "IAP" : ToText(got.currency)},
                 {"CurrencyCost", offer.IsIAPOffer() ? money
                                  : gold.empty()     ? cash
                                                     : gold},
                 {"Total", CountPack(Stats(), pack)},
                 {"SourceTag", TagText(offer.Tag)}});
    Send("Pack.Get", payload);
    ReportSlotsReceived(pack.FreeSlotsReward(), got.source, pack.AnalyticsName(), gold, money, offer.Tag);
}

// ---- Slots

void PackAnalytics::OnSlotPurchaseStart(CardSlotPackData& slots) {
    // "Slots", "SlotsAvailable" and "CardsHeld" have the same names in "SlotPurchase.Complete", so
    // the two steps can be compared.
    Send("SlotPurchase.Start", {{"Slots", slots.Quantity()},
                                {"SlotsAffordable", m_currencyService->CanAfford(slots.Price())},
                                {"SlotsAvailable", m_playerDeckService->NumKeptCardSlotsAvailable()},
                                {"CardsHeld", m_playerDeckService->HeldCards().size()}});
}

/// Reported when the player confirms, before the server has answered.
void PackAnalytics::OnSlotPurchaseComplete(CardSlotPackData& slots) {
    Collector().TakeSnapshot();
    // The two scores come from different lists: the lowest is sought among the kept cards and the
    // highest among the held ones. Together they show whether a held card is better than one that
    // already has a slot.
    Send("SlotPurchase.Complete", {{"Slots", slots.Quantity()},
                                   {"UsedBoughtGold", m_currencyService->IsBoughtCurrency(slots.Price())},
                                   {"SlotsAvailable", m_playerDeckService->NumKeptCardSlotsAvailable()},
                                   {"CardsHeld", m_playerDeckService->HeldCards().size()},
                                   {"WorstOwnedCard", FirstScore(m_playerDeckService->KeptCards(), std::less())},
                                   {"BestHeldCard", FirstScore(m_playerDeckService->HeldCards(), std::greater())}});
    // Bought slots are also reported as received, with their price in gold. The price in real
    // money and the tag are left empty.
    ReportSlotsReceived(slots.Quantity(), "SlotsStore", "Store", std::to_string(slots.GoldCost()), "", "");
}

/// Reports nothing if no slots were received.
void PackAnalytics::ReportSlotsReceived(int amount, const std::string& sourceType, const std::string& source,
                                        const std::string& goldCost, const std::string& iapCost,
                                        const std::string& sourceTag) const {
    // Packs pass their number of free slots unchecked, so this test is what keeps packs without
    // slots out of the reports.
    if (amount >= 1) {
        SlotsReceivedAnalytic received(std::to_string(amount), sourceType, source, goldCost, iapCost,
                                       TagText(sourceTag));
        Collector().SendAnalytic(received);
    }
}

}  // namespace gridlane
