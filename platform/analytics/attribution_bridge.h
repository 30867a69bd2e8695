// Where the attribution service calls back, with texts, and the game hears of it, with data.
#pragma once

#include "engine/core/signal.h"
#include "engine/scene/component.h"
#include "platform/analytics/analytics_clients.h"

namespace gridlane {

/// What became of the search for a link.
struct DeepLinkEventsArgs {
    NAMED_ENUM_IN_CLASS(Status, int, FOUND, NOT_FOUND, ERROR)

    Status status = Status::NOT_FOUND;
    Json deepLink{};  // null without data
    std::string error{};
    bool isDeferred = false;  // it was followed before the game was installed

    /// {"status": "FOUND", "deepLink": {...}, "error": "", "isDeferred": false}. Any other text is an error.
    static DeepLinkEventsArgs Read(const std::string& response);
};

class CorvexAnalyticsAppsFlyerEventBridge : public Component {
    DESCRIBE(CorvexAnalyticsAppsFlyerEventBridge, Component)
public:
    /// After a failure the data is {"error": ...}.
    Signal<bool, Json> OnDidReceiveConversionData;
    Signal<bool, Json> OnAppOpenAttribution;
    /// With its sender.
    Signal<std::string, DeepLinkEventsArgs> OnDeepLink;

    void Init(std::shared_ptr<IAttributionClient> client);

    // For the client.
    void onConversionDataSuccess(const std::string& conversionData);
    void onConversionDataFail(const std::string& error);
    void onAppOpenAttribution(const std::string& attributionData);
    void onAppOpenAttributionFailure(const std::string& error);
    void onDeepLink(const std::string& sender, const DeepLinkEventsArgs& link);
    /// The way of older clients.
    void onDeepLinking(const std::string& response);

private:
    std::shared_ptr<IAttributionClient> m_client;
};

}  // namespace gridlane
