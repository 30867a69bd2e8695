// A pack has been bought: which, where, and for how much.
#pragma once

#include "contracts/analytics/i_analytics_service.h"
#include "engine/core/object.h"

namespace gridlane {

class PurchaseRequestPackage;

/// Sending it counts the pack, and first reports the garage slots that come with it.
class PackGetAnalytic : public Object, public IGenericAnalyticsEventPayloadHandlerWithEventName {
public:
    explicit PackGetAnalytic(std::shared_ptr<PurchaseRequestPackage> request) : m_request(std::move(request)) {}

    std::string AnalyticsEventName() const override { return "Pack.Get"; }
    bool SetPayload(AnalyticsCollector& collector, AnalyticsEventCode code, AnalyticsPayload& payload) override;

private:
    void AddPrice(AnalyticsPayload& payload) const;
    void ReportSlots(AnalyticsCollector& collector, const std::string& sourceTag) const;

    std::shared_ptr<PurchaseRequestPackage> m_request;
};

}  // namespace gridlane
