// How the game reports what players do.
#pragma once

#include <memory>
#include <string>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_payload.h"
#include "contracts/analytics/request_analytics_context.h"
#include "foundation/injectable.h"

namespace gridlane {

class AnalyticsCollector;
class Prefs;

/// Fills the payload of one event; returns false when there is nothing to send.
class IGenericAnalyticsEventPayloadHandler {
public:
    virtual ~IGenericAnalyticsEventPayloadHandler() = default;
    virtual bool SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code, AnalyticsPayload& payload) = 0;
};

class IGenericAnalyticsEventPayloadHandlerWithEventName : public IGenericAnalyticsEventPayloadHandler {
public:
    virtual std::string AnalyticsEventName() const = 0;
};

class IAnalyticsService : public IInjectable {
public:
    virtual void SendAnalytic(IGenericAnalyticsEventPayloadHandlerWithEventName& payloadHandler) = 0;
    virtual void SendAnalytic(const std::string& eventName) = 0;
    virtual void UpdateUserProperty(const std::string& name, const std::string& value) = 0;
    /// Says why the next requests spend or give currency, until EndRequestContext. Contexts don't nest.
    virtual void StartRequestContext(RequestAnalyticsContext context, const std::string& id,
                                     const std::string& name) = 0;
    virtual void EndRequestContext() = 0;
    /// Counters that are kept from one run of the game to the next.
    virtual std::shared_ptr<Prefs> Stats() const = 0;
};

}  // namespace gridlane
