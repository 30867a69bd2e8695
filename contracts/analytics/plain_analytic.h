// An analytics event whose whole content is known when it is made.
#pragma once

#include "contracts/analytics/i_analytics_service.h"
#include "engine/core/object.h"

namespace gridlane {

/// Entries that a caller adds to the payload of somebody else's event.
using GenericAnalyticDataPackage = std::vector<AnalyticsPayload::Entry>;

///   Route(AnalyticsEventCode::Generic_Event, std::make_shared<InventoryGainAnalytic>(...));
class PlainAnalytic : public Object, public IGenericAnalyticsEventPayloadHandlerWithEventName {
public:
    PlainAnalytic(std::string eventName, GenericAnalyticDataPackage entries)
        : m_eventName(std::move(eventName)), m_entries(std::move(entries)) {}

    std::string AnalyticsEventName() const override { return m_eventName; }
    const GenericAnalyticDataPackage& Entries() const { return m_entries; }
    bool SetPayload(AnalyticsCollector&, AnalyticsEventCode, AnalyticsPayload& payload) override {
        for (const auto& [key, value] : m_entries) {
            payload.Add(key, value);
        }
        return true;
    }

protected:
    void Add(const GenericAnalyticDataPackage& more) { m_entries.insert(m_entries.end(), more.begin(), more.end()); }

private:
    std::string m_eventName;
    GenericAnalyticDataPackage m_entries;
};

/// Reports a card that came without a pack.
class CarRecievedAnalyticHandler : public PlainAnalytic {
public:
    CarRecievedAnalyticHandler(const std::string& carName, int tier, const std::string& source,
                               const std::string& sourceType)
        : PlainAnalytic("Card.Get", {{"CardTier", std::to_string(tier)},
                                     {"CardType", carName},
                                     {"SourceType", sourceType},
                                     {"Source", source}}) {}
};

}  // namespace gridlane
