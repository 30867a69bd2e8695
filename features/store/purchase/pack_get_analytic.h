// Reports that a pack was bought: which one, where, and at what price.
#pragma once

#include "contracts/analytics/i_analytics_service.h"
#include "engine/core/object.h"

namespace gridlane {

class PurchaseRequestPackage;

/// Sending it also counts the pack, and first reports any garage slots that came with it.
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
