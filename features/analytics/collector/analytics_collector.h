// Turns what happens in the game into named events for the analytics services, and keeps the counters that they report.
//
// A feature reports in one of three ways: it routes one of the codes that the handlers listen to; or it routes
// Generic_Event with a name or a PlainAnalytic; or it hands either to SendAnalytic. Names, keys and the words among the
// values are what the dashboards know the game by: they must not change.
#pragma once

#include <optional>

#include "contracts/analytics/i_analytics_service.h"
#include "engine/program/clock.h"
#include "engine/scene/component.h"
#include "foundation/events/event_router.h"
#include "platform/prefs_saver.h"

namespace gridlane {

class MatchAnalytics;

/// Lives in the main scene from the start of the game.
class AnalyticsCollector : public Component, public IAnalyticsService {
    DESCRIBE(AnalyticsCollector, Component)
public:
    static constexpr const char* kStatsName = "AnalyticsStats";

    /// Call it once. From then on it listens to the game's events.
    void Initialise();

    void SendAnalytic(IGenericAnalyticsEventPayloadHandlerWithEventName& payloadHandler) override;
    void SendAnalytic(const std::string& eventName) override;
    void UpdateUserProperty(const std::string& name, const std::string& value) override;
    void StartRequestContext(RequestAnalyticsContext context, const std::string& id, const std::string& name) override;
    void EndRequestContext() override;
    /// Changes are saved at the end of the frame, on a worker thread.
    std::shared_ptr<Prefs> Stats() const override { return m_stats; }

    /// How often the game has been started on this device.
    int NumSessions() const;
    double SecondsOfThisRun() const { return Clock::RealTime() - m_createdAt; }
    /// Reports the player as they are now. Handlers call it before they count something new, such as a pack.
    void TakeSnapshot() const;
    /// For game modes that report their matches themselves.
    MatchAnalytics& Matches() const;

protected:
    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    struct RequestContext {
        RequestAnalyticsContext context;
        std::string id;
        std::string name;
    };

    void OnGenericAnalyticsEvent(const Param& event);
    void OnPlainEvent(EnumValue code, const Param& parameter);
    void OnPurgeAnalyticsStats(const std::vector<GUID>& living);
    void OnSaveGameDeleted();
    void ApplyLatestABTestData();

    double m_createdAt = Clock::RealTime();
    std::shared_ptr<Prefs> m_stats;
    std::optional<PrefsSaver> m_saver;
    Subscriptions m_eventSubscriptions;
    std::optional<RequestContext> m_previousRequestContext;  // set while StartRequestContext has replaced it
    RequestAnalyticsContext m_startedRequestContext{};       // by what
    std::optional<std::vector<GUID>> m_validLadderAndEventIDs;
    bool m_areStatsPurgedThisSession = false;
};

}  // namespace gridlane
