// Which advert or link has brought the player, and what they have done since.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "platform/analytics/analytics_clients.h"

namespace gridlane {

struct DeepLinkEventsArgs;

/// CorvexAnalytics raises signals for what the service finds out.
class Attribution : public Object {
public:
    struct Settings {
        bool m_bAppsFlyerActive = true;
        bool m_bAppsFlyerLogging = false;
        std::string m_sAppsFlyerDevKey{};
        std::string m_sAppsFlyerIOSAppId{};
        bool m_bLogPurchasesToAppsFlyer = false;
        bool m_rateLimitLogs = true;      // send at most one named event every two frames
        bool m_logAllToAppsflyer = true;  // otherwise only purchases and the end of the tutorial

        MEMBERS(Settings, m_bAppsFlyerActive, m_bAppsFlyerLogging, m_sAppsFlyerDevKey, m_sAppsFlyerIOSAppId,
                m_bLogPurchasesToAppsFlyer, m_rateLimitLogs, m_logAllToAppsflyer)
    };

    Attribution(Settings settings, std::shared_ptr<IAttributionClient> client, Component& host);

    void StartSession();
    void LogEvent(const std::string& name, Json parameters);
    /// These two are sent at once, and don't wait in the queue.
    void LogPurchase(const std::string& productId, const std::string& currencyCode, const std::string& price);
    void LogTutorialComplete();

private:
    struct AFEvent {
        std::string EventName;
        Json Parameters;
        double happenedAt;
    };

    Routine ExecuteSendEvent();
    void OnConversionData(bool isSuccess, Json data);
    void OnAppOpenAttribution(bool isSuccess, Json data);
    void OnDeepLink(std::string sender, DeepLinkEventsArgs link);
    void Note(const std::string& text) const;

    Settings m_settings;
    std::shared_ptr<IAttributionClient> m_client;
    std::vector<AFEvent> m_eventQueue;
};

}  // namespace gridlane
