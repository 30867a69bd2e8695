// Tells the analytics services who the player is.
#pragma once

#include "contracts/analytics/analytics_payload.h"
#include "foundation/injectable.h"

namespace gridlane {

class IAnalyticsSetupService : public IInjectable {
public:
    virtual void Setup() = 0;
    virtual void StartSession() = 0;
    virtual bool HasStarted() const = 0;
};

class IAnalyticsIdfaPayloadHelper : public IInjectable {
public:
    virtual void SetNewestIdfa(AnalyticsPayload& payload) const = 0;
};

}  // namespace gridlane
