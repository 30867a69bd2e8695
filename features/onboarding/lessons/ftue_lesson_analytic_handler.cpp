/*
 * Keeps the name, order, repeat flag and running time of a lesson, and turns them into an event
 * name and payload for analytics.
 */
#include "features/onboarding/lessons/ftue_lesson_analytic_handler.h"

#include "engine/program/clock.h"

namespace gridlane {

void FtueLessonAnalyticHandler::Setup(std::string eventName, bool isRepeated, int order) {
    m_analyticEventName = std::move(eventName);
    m_isRepeated = isRepeated;
    m_order = order;
    m_timeTaken = 0;
}

void FtueLessonAnalyticHandler::UpdateTimer() {
    m_timeTaken += Clock::FrameTime();
}

bool FtueLessonAnalyticHandler::SetPayload(AnalyticsCollector&, AnalyticsEventCode, AnalyticsPayload& payload) {
    payload.Add({{"Order", m_order}, {"Repeat", m_isRepeated}});
    // Until a frame has been counted there is no duration to report, so the entry is left out.
    if (m_timeTaken > 0) {
        payload.Add("TimeTaken", Format("{0:N2}", m_timeTaken));
    }
    return true;
}

}  // namespace gridlane
