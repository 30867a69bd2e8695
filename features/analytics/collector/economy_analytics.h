// Reports on offers, adverts, and every change of a balance.
#pragma once

#include "contracts/store/i_player_offer_service.h"
#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

class EconomyAnalytics : public AnalyticsHandlers {
    DESCRIBE(EconomyAnalytics, AnalyticsHandlers, m_playerOfferService)
protected:
    void OnCreated() override;

private:
    enum class DeckKeys { With, Without };

    void OnOfferViewed(const Param& offer);
    void OnOfferClaimed(const Param& claimed);
    void OnOfferExpired(const Param& offer);
    void AddOfferPayload(AnalyticsPayload& payload, const OfferData& offer, DeckKeys deckKeys) const;
    TimeSpan TimeLeftOf(const OfferData& offer) const;

    void OnWatchedAd(const Param& watched);

    void OnCurrencySpent(const Param& change);
    void OnCurrencyGiven(const Param& change);
    void LogUserBalanceUpdate(const AnalyticsPayload& change) const;

    Use<IPlayerOfferService> m_playerOfferService;
};

}  // namespace gridlane
