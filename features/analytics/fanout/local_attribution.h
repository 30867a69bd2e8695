// The stand-in for the attribution service on this machine. It reports what a person writes into attribution.json in
// the data folder, also while the game runs. The file may have any of these members:
//
//   {"conversionData": {"af_status": "Non-organic"},  "conversionDataError": "...",
//    "appOpenAttribution": {"TargetScreen": "StoreScreen"}, "appOpenAttributionError": "...",
//    "deepLink": {"status": "FOUND", "isDeferred": false, "deepLink": {...}}}
#pragma once

#include "features/analytics/fanout/service_record.h"
#include "platform/analytics/analytics_clients.h"

namespace gridlane {

class LocalAttribution final : public IAttributionClient {
public:
    static std::filesystem::path NewsFile();

    explicit LocalAttribution(std::shared_ptr<ServiceRecord> record) : m_record(std::move(record)) {}

    void Init(const std::string& devKey, const std::string& iosAppId,
              Ref<CorvexAnalyticsAppsFlyerEventBridge> receiver) override;
    void Start() override;
    void SetCustomerUserId(const std::string& userId) override { m_record->NoteUserId(userId); }
    void SendEvent(const std::string& name, const Json& parameters, double happenedAt) override;
    void Log(const std::string& method, const std::string& text) override;

    /// Looks for the file, which is delivered once and then removed. Does nothing until the service has started. Links
    /// are followed whatever the player has agreed to.
    void DeliverNews();

private:
    std::shared_ptr<ServiceRecord> m_record;
    Ref<CorvexAnalyticsAppsFlyerEventBridge> m_receiver;
    bool m_hasStarted = false;
    std::string m_unreadableNews;
};

}  // namespace gridlane
