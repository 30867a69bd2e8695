// The base of the collector's handlers. Each class of them reports on one subject.
#pragma once

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "features/analytics/collector/analytics_collector.h"
#include "features/analytics/collector/stats_keys.h"
#include "foundation/events/event_router.h"
#include "platform/prefs.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

/// Lives beside the collector and subscribes to events when it is created. Handlers ignore a parameter of an unexpected
/// type.
class AnalyticsHandlers : public Component {
    DESCRIBE(AnalyticsHandlers, Component, m_playerLevelService, m_playerDeckService, m_currencyService)
public:
    static constexpr const char* kNone = "None";

    /// Points and ratings, rounded to three decimals. Halves are rounded to the even neighbour.
    static std::string PPString(float points);
    /// What the card is worth to a deck.
    static float RankingScore(const CardRecord& card);

protected:
    template <class Handlers, class... Arguments>
    void Listen(CodesFor<Arguments...> codes, void (Handlers::*handler)(Arguments...)) {
        m_subscriptions.Listen(static_cast<Handlers*>(this), std::move(codes), handler);
    }
    static void Send(const std::string& eventName, const AnalyticsPayload& payload = {}) {
        CorvexAnalytics::Log(eventName, payload);
    }

    AnalyticsCollector& Collector() const { return *Owner().Find<AnalyticsCollector>(); }
    Prefs& Stats() const { return *Collector().Stats(); }
    /// Returns the new count.
    int IncrementIntStat(const std::string& key) const;
    /// Reports that the player has one more of the `goal` things that the achievement asks for.
    static void ReportProgress(const std::string& achievement, int count, int goal);
    /// Measured by the server's clock and rounded down; below 0 after the end.
    static int MinutesUntil(DateTime end);

    Use<IPlayerLevelService> m_playerLevelService;
    Use<IPlayerDeckService> m_playerDeckService;
    Use<ICurrencyService> m_currencyService;

private:
    Subscriptions m_subscriptions;
};

}  // namespace gridlane
