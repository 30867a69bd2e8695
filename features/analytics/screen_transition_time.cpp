/*
 * Times a wait with a named stopwatch and fills the event with the result. The handler owns the
 * naming and the payload. The service wraps a handler for callers that know which screen ends the
 * wait: they start the timer, and the arrival of that screen sends the event and disposes of the
 * rest.
 */
#include "features/analytics/screen_transition_time.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "foundation/events/event_router.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

ScreenTransitionTimeAnalyticHandler::ScreenTransitionTimeAnalyticHandler(std::string transitionType)
    : m_transitionType(std::move(transitionType)),
      m_timedInfo(ProfileTimers::CreateTimer(m_transitionType + "_Timer")) {
    // The name may belong to a watch from an earlier wait, whose time must not count in this one.
    m_timedInfo->Reset();
}

bool ScreenTransitionTimeAnalyticHandler::SetPayload(AnalyticsCollector&, AnalyticsEventCode,
                                                     AnalyticsPayload& payload) {
    payload.Set("LoadTime", ToText(m_timedInfo->TotalSeconds()));
    payload.Set("TransitionType", m_transitionType);
    return true;
}

ScreenTransitionTimeAnalyticsService::ScreenTransitionTimeAnalyticsService(Use<IAnalyticsService> analyticsService,
                                                                           std::string transitionType,
                                                                           std::type_index screenType)
    : m_analyticsService(std::move(analyticsService)),
      m_handler(std::move(transitionType)),
      m_screenType(screenType),
      m_screenTransitionedInSubscription(
          EventRouter::Global().Subscribe(this, {UIEventCode::Screen_HasTransitionedIn},
                                          &ScreenTransitionTimeAnalyticsService::OnScreenHasTransitionedIn)) {}

void ScreenTransitionTimeAnalyticsService::Dispose() {
    // Runs once, though both the screen's arrival and the owner may call it. A second run would
    // remove a watch created since then under the same name.
    if (!std::exchange(m_isDisposed, true)) {
        m_handler.Dispose();
        m_screenTransitionedInSubscription.Dispose();
    }
}

void ScreenTransitionTimeAnalyticsService::OnScreenHasTransitionedIn(const ScreenBase& shown) {
    // typeid looks at the actual object behind the reference, so a subclass of the awaited screen
    // doesn't end the wait.
    if (!m_isDisposed && m_screenType == typeid(shown)) {
        m_analyticsService->SendAnalytic(m_handler);
        Dispose();
    }
}

}  // namespace gridlane
