// What analytics is told of the start and the end of a lesson, as "Flow2.WeightStart" and "Flow2.WeightComplete".
#pragma once

#include "contracts/analytics/i_analytics_service.h"

namespace gridlane {

class FtueLessonAnalyticHandler : public IGenericAnalyticsEventPayloadHandlerWithEventName {
public:
    static constexpr const char* kNamePreface = "Flow2.";

    /// Also sets the timer back to zero.
    void Setup(std::string eventName, bool isRepeated, int order);
    void SetEventType(std::string eventType) { m_analyticEventType = std::move(eventType); }
    /// Call it in every frame of the lesson.
    void UpdateTimer();

    std::string AnalyticsEventName() const override { return kNamePreface + m_analyticEventName + m_analyticEventType; }
    bool SetPayload(AnalyticsCollector&, AnalyticsEventCode, AnalyticsPayload& payload) override;

private:
    std::string m_analyticEventName;
    std::string m_analyticEventType;
    float m_timeTaken = 0;  // seconds
    bool m_isRepeated = false;
    int m_order = 0;
};

}  // namespace gridlane
