/*
 * Turns offer, advert and currency events into analytics events. OnCreated ties each event code to
 * a handler, and the handlers build a payload and pass it to Send. Views of an offer are only
 * counted, in the stats under its Guid; the count goes out later, when the offer is claimed or
 * expires. The time of the last advert is kept in the stats too, so that the next one can report
 * the gap. Currency changes arrive as finished payloads, which first refresh the user's balance
 * property and are then sent on.
 */
#include "features/analytics/collector/economy_analytics.h"

#include "contracts/game/game.h"
#include "features/ads/mediation/corvex_ads.h"
#include "features/store/offers/offer_data.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(EconomyAnalytics)

namespace {

// Stands in both for the upgrade details of an advert that had no upgrade and for the hours since
// an earlier advert when none is known.
constexpr const char* kNotApplicable = "N/A";

// Find gives a null pointer for an absent key. The text is returned as a copy, so it stays valid
// after the payload is changed, which OnCurrencyGiven needs.
std::string ValueOf(const AnalyticsPayload& payload, const std::string& key) {
    const std::string* value = payload.Find(key);
    return value ? *value : "";
}

// An IAP offer reports its reference price and ignores `currency`. Otherwise the currency is
// always named, but a cost is added only for Gold or Cash: a Gold claim sends CurrencyUsed and
// GoldCost, while a claim in another currency sends CurrencyUsed alone.
void AddPrice(AnalyticsPayload& payload, const OfferData& offer, CurrencyType currency) {
    if (offer.IsIAPOffer()) {
        payload.Add({{"CurrencyUsed", "IAP"}, {"IAPCost", offer.ReferencePrice()}});
        return;
    }
    payload.Add({{"CurrencyUsed", currency}});
    if (currency == CurrencyType::Gold) {
        payload.Add({{"GoldCost", offer.GoldCost()}});
    } else if (currency == CurrencyType::Cash) {
        payload.Add({{"CashCost", offer.CashCost()}});
    }
}

}  // namespace

void EconomyAnalytics::OnCreated() {
    Listen({AnalyticsEventCode::Offer_Viewed}, &EconomyAnalytics::OnOfferViewed);
    Listen({GameEventCode::PlayerOffers_OfferClaimed}, &EconomyAnalytics::OnOfferClaimed);
    Listen({GameEventCode::PlayerOffers_OfferExpired}, &EconomyAnalytics::OnOfferExpired);
    Listen({AnalyticsEventCode::WatchedAd}, &EconomyAnalytics::OnWatchedAd);
    Listen({AnalyticsEventCode::Currency_Spent}, &EconomyAnalytics::OnCurrencySpent);
    Listen({AnalyticsEventCode::Currency_Given}, &EconomyAnalytics::OnCurrencyGiven);
    // The lambda captures nothing; `this` is passed separately to Add. Code that needs the
    // object's members can't go in here without adding a capture.
    CorvexAds::RevenuePaid.Add(this, [](const CorvexAds::RevenueInfo& paid) {
        Send("Ad.Revenue", {{"Revenue", paid.Revenue},
                            {"Network", paid.NetworkName},
                            {"AdPlacement", paid.Placement},
                            {"CountryCode", paid.CountryCode}});
    });
}

// ---- Offers

void EconomyAnalytics::OnOfferViewed(OfferData& viewed) {
    // Sends nothing. OnOfferClaimed and OnOfferExpired read this count back under the same Guid,
    // so the three must build the key in the same way.
    IncrementIntStat(stats::NumViews(viewed.Guid));
}

void EconomyAnalytics::OnOfferClaimed(const OfferClaimedData& claim) {
    // A claim without its offer has nothing to describe and is dropped without an event.
    if (!claim.offer) {
        return;
    }
    const OfferData& offer = *claim.offer;
    AnalyticsPayload payload{{"NumViews", Stats().GetInt(stats::NumViews(offer.Guid), 0)}};
    AddPrice(payload, offer, claim.currency);
    AddOfferPayload(payload, offer, DeckKeys::With);
    // Dividing ticks by ticks per second gives seconds: 15 minutes left is sent as 900.
    payload.Add({{"TimeRemaining", TimeLeftOf(offer).ticks / TimeSpan::kTicksPerSecond}});
    Send("Offer.Claimed", payload);
}

void EconomyAnalytics::OnOfferExpired(OfferData& expired) {
    AnalyticsPayload payload{{"NumViews", Stats().GetInt(stats::NumViews(expired.Guid), 0)}};
    // An expired offer is sent without price, deck keys or remaining time, unlike a claimed one.
    AddOfferPayload(payload, expired, DeckKeys::Without);
    Send("Offer.Expired", payload);
}

void EconomyAnalytics::AddOfferPayload(AnalyticsPayload& payload, const OfferData& offer, DeckKeys deckKeys) const {
    payload.Add({{"OfferID", offer.AnalyticsName}, {"Level", m_playerLevelService->Level()}});
    if (deckKeys == DeckKeys::With) {
        payload.Add({{"TotalSlots", m_playerDeckService->TotalNumCardSlots()},
                     {"CardsOwned", m_playerDeckService->KeptCards().size()},
                     {"SlotsAvailable", m_playerDeckService->NumKeptCardSlotsAvailable()}});
    }
    payload.Add({{"CashBalance", m_currencyService->GetBalance(CurrencyType::Cash)},
                 {"GoldBalance", m_currencyService->GetBalance(CurrencyType::Gold)},
                 {"Tag", TagText(offer.Tag)}});
}

/// Zero for a lock box, which doesn't end.
TimeSpan EconomyAnalytics::TimeLeftOf(const OfferData& offer) const {
    // A plain offer has one fixed end, so no receipt is needed. The result is negative if the
    // server clock has already passed that end.
    if (offer.OfferType == OfferData::Type::Offer) {
        return offer.ExpiryDateTime - Game::ServerTime();
    }
    std::shared_ptr<ReceiptData> receipt = m_playerOfferService->GetOfferReceipt(offer);
    // A timed offer runs from the moment it was triggered for this player, which only the receipt
    // knows. Triggered at 12:00 with a Duration of 60, it has 15 minutes left at 12:45. Without a
    // receipt it falls through to zero.
    if (offer.OfferType == OfferData::Type::TimedOffer && receipt) {
        return receipt->TriggeredDateTime + TimeSpan::FromMinutes(offer.Duration) - Game::ServerTime();
    }
    return {};
}

// ---- Adverts

void EconomyAnalytics::OnWatchedAd(const WatchedAdData& ad) {
    DateTime now = Game::ServerTime();
    // Must be read before the new time is stored below, or the gap would be measured from this
    // same advert. Both sides use one time format; text that doesn't parse leaves `last` empty.
    std::optional<DateTime> last =
        DateTime::Parse(Stats().GetString(stats::kLastAdWatched, ""), TimeUtils::JavaScriptISOTimeFormat);
    Stats().SetString(stats::kLastAdWatched, now.ToText(TimeUtils::JavaScriptISOTimeFormat));
    // Without an upgrade, all four of its fields are filled with "N/A", so the event has the same
    // keys for each advert.
    WatchedAdData::Upgrade upgrade =
        ad.upgrade.value_or(WatchedAdData::Upgrade{kNotApplicable, kNotApplicable, kNotApplicable, kNotApplicable});
    Send("WatchedAd", {{"TotalAdsWatched", ad.totalAdsWatched},
                       {"AdReward", ad.amountAwarded == 0 ? "" : std::to_string(ad.amountAwarded)},
                       {"HoursSinceLastAd", last ? Format("{0:N2}", (now - *last).TotalHours()) : kNotApplicable},
                       {"Type", ad.currency},
                       {"CarType", upgrade.carType},
                       {"CarTier", upgrade.carTier},
                       {"UpgradeType", upgrade.upgradeType},
                       {"UpgradeLevel", upgrade.upgradeLevel}});
}

// ---- Balances

void EconomyAnalytics::OnCurrencySpent(const AnalyticsPayload& payload) {
    LogUserBalanceUpdate(payload);
    Send("CurrencySpent", payload);
}

/// Festival passes are reported as prizes of events, wherever they come from.
void EconomyAnalytics::OnCurrencyGiven(const AnalyticsPayload& given) {
    // A copy, because the source may be rewritten below and the given payload is const.
    AnalyticsPayload payload = given;
    LogUserBalanceUpdate(payload);
    std::string source = ValueOf(payload, "Source");
    // A source of "Unknown" is kept as it is. For the sources that are rewritten, ID and Name are
    // overwritten as well, since they described the old source.
    if (ValueOf(payload, "CurrencyType") == "FestivalPasses" && source != "Unknown" && source != "EventPrize") {
        payload.Set("Source", "EventPrize");
        payload.Set("ID", "");
        payload.Set("Name", "");
    }
    Send("CurrencyReceived", payload);
}

// The property is set from the balance the currency service holds now, not from the amount in the
// payload. A currency that isn't in the list below changes no property.
void EconomyAnalytics::LogUserBalanceUpdate(const AnalyticsPayload& change) const {
    for (auto [currency, property] : {std::pair(CurrencyType::Cash, "CashBalance"),
                                      {CurrencyType::Gold, "GoldBalance"},
                                      {CurrencyType::FestivalPasses, "FestivalPassBalance"}}) {
        if (ValueOf(change, "CurrencyType") == ToText(currency)) {
            Collector().UpdateUserProperty(property, std::to_string(m_currencyService->GetBalance(currency)));
        }
    }
}

}  // namespace gridlane
