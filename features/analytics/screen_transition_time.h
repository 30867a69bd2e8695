// Reports how long the player waits for a screen, as the event "TransitionTime".
#pragma once

#include <typeindex>

#include "contracts/analytics/i_analytics_service.h"
#include "features/analytics/profile_timers.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

class ScreenBase;

/// Measures one wait, such as "TapGo", for a caller that sends it itself. Two waits of the same kind share one
/// stopwatch.
class ScreenTransitionTimeAnalyticHandler : public Object, public IGenericAnalyticsEventPayloadHandlerWithEventName {
public:
    explicit ScreenTransitionTimeAnalyticHandler(std::string transitionType);

    void StartTimer() { m_timedInfo->Start(); }
    void StopTimer() { m_timedInfo->Pause(); }
    void Dispose() { m_timedInfo->Dispose(); }

    std::string AnalyticsEventName() const override { return "TransitionTime"; }
    bool SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code, AnalyticsPayload& payload) override;

private:
    std::string m_transitionType;
    std::shared_ptr<NormalTimedInfo> m_timedInfo;
};

/// Measures a wait and sends it once, when a screen of exactly that class has come in.
class ScreenTransitionTimeAnalyticsService : public Object {
public:
    ScreenTransitionTimeAnalyticsService(Use<IAnalyticsService> analyticsService, std::string transitionType,
                                         std::type_index screenType);

    void StartTimer() { m_handler.StartTimer(); }
    void StopTimer() { m_handler.StopTimer(); }
    /// Ends the wait without a report.
    void Dispose();

private:
    void OnScreenHasTransitionedIn(const ScreenBase& shown);

    Use<IAnalyticsService> m_analyticsService;
    ScreenTransitionTimeAnalyticHandler m_handler;
    std::type_index m_screenType;
    RouterSubscription m_screenTransitionedInSubscription;
    bool m_isDisposed = false;
};

}  // namespace gridlane
