// The attribution service calls this component back with texts, and the component raises signals with their data.
#pragma once

#include "engine/core/signal.h"
#include "engine/scene/component.h"
#include "platform/analytics/analytics_clients.h"

namespace gridlane {

/// The result of the search for a link.
struct DeepLinkEventsArgs {
    NAMED_ENUM_IN_CLASS(Status, int, FOUND, NOT_FOUND, ERROR)

    Status status = Status::NOT_FOUND;
    Json deepLink{};  // null without data
    std::string error{};
    bool isDeferred = false;  // the player followed it before the game was installed

    /// Reads {"status": "FOUND", "deepLink": {...}, "error": "", "isDeferred": false}. Any other text gives an error.
    static DeepLinkEventsArgs Read(const std::string& response);
};

class CorvexAnalyticsAppsFlyerEventBridge : public Component {
    DESCRIBE(CorvexAnalyticsAppsFlyerEventBridge, Component)
public:
    /// The first value is whether it succeeded. After a failure the data is {"error": ...}.
    Signal<bool, Json> OnDidReceiveConversionData;
    Signal<bool, Json> OnAppOpenAttribution;
    /// The first value names the sender.
    Signal<std::string, DeepLinkEventsArgs> OnDeepLink;

    void Init(std::shared_ptr<IAttributionClient> client);

    // The service's client calls these.
    void onConversionDataSuccess(const std::string& conversionData);
    void onConversionDataFail(const std::string& error);
    void onAppOpenAttribution(const std::string& attributionData);
    void onAppOpenAttributionFailure(const std::string& error);
    void onDeepLink(const std::string& sender, const DeepLinkEventsArgs& link);
    /// Older clients call this one.
    void onDeepLinking(const std::string& response);

private:
    std::shared_ptr<IAttributionClient> m_client;
};

}  // namespace gridlane
