// Reports on offers, adverts, and every change of a balance.
#pragma once

#include "contracts/store/i_player_offer_service.h"
#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

struct OfferClaimedData;
struct WatchedAdData;

class EconomyAnalytics : public AnalyticsHandlers {
    DESCRIBE(EconomyAnalytics, AnalyticsHandlers, m_playerOfferService)
protected:
    void OnCreated() override;

private:
    // Chooses whether AddOfferPayload includes the numbers about slots and owned cards: claims
    // pass With, expiries pass Without.
    enum class DeckKeys { With, Without };

    void OnOfferViewed(OfferData& viewed);
    void OnOfferClaimed(const OfferClaimedData& claim);
    void OnOfferExpired(OfferData& expired);
    void AddOfferPayload(AnalyticsPayload& payload, const OfferData& offer, DeckKeys deckKeys) const;
    // Can be negative for an offer already past its end.
    TimeSpan TimeLeftOf(const OfferData& offer) const;

    void OnWatchedAd(const WatchedAdData& ad);

    void OnCurrencySpent(const AnalyticsPayload& payload);
    void OnCurrencyGiven(const AnalyticsPayload& given);
    void LogUserBalanceUpdate(const AnalyticsPayload& change) const;

    // Asked only for the receipt of an offer. The level, deck and currency services the handlers
    // use aren't declared here; they come from the base class.
    Use<IPlayerOfferService> m_playerOfferService;
};

}  // namespace gridlane
