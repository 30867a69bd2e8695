// The collector's handlers of one subject.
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

/// Lives beside the collector and subscribes when it is created. A handler ignores a parameter of another type than it
/// expects.
class AnalyticsHandlers : public Component {
    DESCRIBE(AnalyticsHandlers, Component, m_playerLevelService, m_playerDeckService, m_currencyService)
public:
    static constexpr const char* kNone = "None";

    /// Points and ratings, to three decimals. Halves go to the even neighbour.
    static std::string PPString(float points);
    /// What the card is worth to a deck.
    static float RankingScore(const CardRecord& card);

protected:
    template <class Handlers, class... Arguments>
    void Listen(EnumValue code, void (Handlers::*handler)(Arguments...)) {
        m_subscriptions.push_back(EventRouter::Global().Subscribe(static_cast<Handlers*>(this), {code}, handler));
    }
    static void Send(const std::string& eventName, const AnalyticsPayload& payload = {}) {
        CorvexAnalytics::Log(eventName, payload);
    }

    AnalyticsCollector& Collector() const { return *Owner().Find<AnalyticsCollector>(); }
    Prefs& Stats() const { return *Collector().Stats(); }
    /// Returns the new count.
    int IncrementIntStat(const std::string& key) const;
    /// One more of so many that the achievement asks for.
    static void ReportProgress(const std::string& achievement, int count, int goal);
    /// By the server's clock, rounded down; below 0 afterwards.
    static int MinutesUntil(DateTime end);

    Use<IPlayerLevelService> m_playerLevelService;
    Use<IPlayerDeckService> m_playerDeckService;
    Use<ICurrencyService> m_currencyService;

private:
    std::vector<RouterSubscription> m_subscriptions;
};

}  // namespace gridlane
