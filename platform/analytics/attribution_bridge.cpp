/*
 * Turns the attribution service's text callbacks into signals that carry JSON or
 * DeepLinkEventsArgs. The handlers other than onDeepLinking write to the client's log before they
 * raise their signal, so Init has to hand over the client before the service calls back. Malformed
 * JSON doesn't throw: it becomes an empty object, and for a link the status ERROR.
 */
#include "platform/analytics/attribution_bridge.h"

#include "platform/analytics/parameter_forms.h"

namespace gridlane {

DESCRIBED(CorvexAnalyticsAppsFlyerEventBridge)

/// Reads a JSON object; any other text gives an empty one.
static Json ReadData(const std::string& text) {
    // With exceptions switched off, malformed text parses to a discarded value, which isn't an
    // object either. So "abc" and "[1]" both give {}.
    Json data = Json::parse(text, nullptr, false);
    return data.is_object() ? data : Json::object();
}

DeepLinkEventsArgs DeepLinkEventsArgs::Read(const std::string& response) {
    // The object isn't const, so [] adds a null for a missing member instead of failing. The text
    // {} thus gives ERROR, a null deepLink, an empty error and false. Only the JSON value true
    // sets isDeferred; the text "true" doesn't.
    Json data = ReadData(response);
    return {.status = EnumFromText<Status>(ValueText(data["status"])).value_or(Status::ERROR),
            .deepLink = data["deepLink"].is_object() ? data["deepLink"] : Json(),
            .error = ValueText(data["error"]),
            .isDeferred = data["isDeferred"] == true};
}

void CorvexAnalyticsAppsFlyerEventBridge::Init(std::shared_ptr<IAttributionClient> client) {
    m_client = std::move(client);
    m_client->Log("Init", "Initializing deep link callback");
}

void CorvexAnalyticsAppsFlyerEventBridge::onConversionDataSuccess(const std::string& conversionData) {
    m_client->Log("didReceiveConversionData", conversionData);
    OnDidReceiveConversionData.Raise(true, ReadData(conversionData));
}

void CorvexAnalyticsAppsFlyerEventBridge::onConversionDataFail(const std::string& error) {
    m_client->Log("didReceiveConversionDataWithError", error);
    OnDidReceiveConversionData.Raise(false, Json{{"error", error}});
}

void CorvexAnalyticsAppsFlyerEventBridge::onAppOpenAttribution(const std::string& attributionData) {
    m_client->Log("onAppOpenAttribution", attributionData);
    OnAppOpenAttribution.Raise(true, ReadData(attributionData));
}

void CorvexAnalyticsAppsFlyerEventBridge::onAppOpenAttributionFailure(const std::string& error) {
    m_client->Log("onAppOpenAttributionFailure", error);
    OnAppOpenAttribution.Raise(false, Json{{"error", error}});
}

void CorvexAnalyticsAppsFlyerEventBridge::onDeepLink(const std::string& sender, const DeepLinkEventsArgs& link) {
    auto note = [this](const std::string& text) { m_client->Log("onDeepLink", text); };
    note("invoked by sender " + sender);
    // A found link may still have a null deepLink; the loop then has nothing to go through.
    if (link.status == DeepLinkEventsArgs::Status::FOUND) {
        note(link.isDeferred ? "This is a deferred deep link" : "This is a direct deep link");
        for (const auto& entry : link.deepLink.items()) {
            note(fmt::format("deepLinkParam - {} : {}", entry.key(), ValueText(entry.value())));
        }
    } else {
        note(link.status == DeepLinkEventsArgs::Status::NOT_FOUND ? "Deep link not found" : "Deep link error");
    }
    // Raised for every status, so a listener has to look at link.status before it uses the data.
    OnDeepLink.Raise(sender, link);
}

// Names this component's owner as the sender and raises the signal directly, without the notes of
// onDeepLink.
void CorvexAnalyticsAppsFlyerEventBridge::onDeepLinking(const std::string& response) {
    Log::Error("CorvexAnalyticsAppsFlyerEventBridge onDeepLinking! " + response);
    OnDeepLink.Raise(Owner().Name(), DeepLinkEventsArgs::Read(response));
}

}  // namespace gridlane
