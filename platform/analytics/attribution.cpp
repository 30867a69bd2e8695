/*
 * Passes game events to the attribution client and hands what the client finds out to the static
 * events of CorvexAnalytics. Ordinary events go out at once or, with m_rateLimitLogs, through a
 * queue that a routine empties over several frames. Purchases and the end of the tutorial skip
 * that queue. Answers come back through a bridge component, whose events are connected here.
 */
#include "platform/analytics/attribution.h"

#include "platform/analytics/attribution_bridge.h"
#include "platform/analytics/parameter_forms.h"
#include "platform/corvex_core.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

Attribution::Attribution(Settings settings, std::shared_ptr<IAttributionClient> client, Component& host)
    : m_settings(std::move(settings)), m_client(std::move(client)) {
    auto& bridge = SceneObject::Create("AppsFlyerConversionData", &host.Owner())
                       .AddComponent<CorvexAnalyticsAppsFlyerEventBridge>();
    if (m_settings.m_rateLimitLogs) {
        // The routine works on this object's queue in every round, so the object must outlive it.
        host.StartRoutine(ExecuteSendEvent());
    }
    bridge.OnDidReceiveConversionData.Add(this, &Attribution::OnConversionData);
    bridge.OnAppOpenAttribution.Add(this, &Attribution::OnAppOpenAttribution);
    bridge.OnDeepLink.Add(this, &Attribution::OnDeepLink);
    // The listeners are added before this call, so even an answer that came at once would be
    // heard.
    m_client->Init(m_settings.m_sAppsFlyerDevKey, m_settings.m_sAppsFlyerIOSAppId, bridge);
    bridge.Init(m_client);
}

void Attribution::StartSession() {
    m_client->Start();
    Note("initialised.");
}

// ---- What it is told

void Attribution::LogEvent(const std::string& name, Json parameters) {
    if (!m_settings.m_logAllToAppsflyer) {
        CorvexCore::Log("CorvexAnalytics[AppsFlyer]: Skipping logged event " + name);
        return;
    }
    Note("logged event " + name);
    if (m_settings.m_rateLimitLogs) {
        // The time is taken now, because the routine may send the event many frames later.
        m_eventQueue.push_back({name, std::move(parameters), Clock::RealTime()});
    } else {
        m_client->SendEvent(name, parameters, Clock::RealTime());
    }
}

Routine Attribution::ExecuteSendEvent() {
    while (true) {
        // Taking the whole queue leaves an empty one for events that arrive during the waits
        // below, so the loop never walks a vector that is growing.
        std::vector<AFEvent> batch = std::exchange(m_eventQueue, {});
        for (const AFEvent& event : batch) {
            m_client->SendEvent(event.EventName, event.Parameters, event.happenedAt);
            AWAIT(NextFrame);
            AWAIT(NextFrame);
        }
        // Also keeps an empty queue from spinning within one frame. With three events, the sends
        // fall on frames 0, 2 and 4, and the queue is looked at again on frame 7.
        AWAIT(NextFrame);
    }
}

void Attribution::LogPurchase(const std::string& productId, const std::string& currencyCode, const std::string& price) {
    if (!m_settings.m_bLogPurchasesToAppsFlyer) {
        return;
    }
    // The quantity is fixed at one, so the price is also the revenue. All values are sent as text.
    Json purchase{{"af_currency", currencyCode},
                  {"af_price", price},
                  {"af_revenue", price},
                  {"af_quantity", "1"},
                  {"af_content_id", productId}};
    m_client->SendEvent("af_purchase", purchase, Clock::RealTime());
    Note(fmt::format("logged purchase event: {} @ {} {}", productId, currencyCode, price));
}

void Attribution::LogTutorialComplete() {
    // Sent whatever m_logAllToAppsflyer says, since that setting is checked only in LogEvent.
    m_client->SendEvent("af_tutorial_completion", {{"af_success", "true"}, {"af_content_id", "tutorial"}},
                        Clock::RealTime());
    Note("logged tutorial complete event.");
}

void Attribution::Note(const std::string& text) const {
    if (m_settings.m_bAppsFlyerLogging) {
        CorvexCore::Log("CorvexAnalytics[AppsFlyer]: " + text);
    }
}

// ---- What it finds out

void Attribution::OnConversionData(bool isSuccess, Json data) {
    // The setting silences only the log line; listeners are told in either case, also of a
    // failure.
    if (m_settings.m_bAppsFlyerLogging) {
        CorvexCore::Log(Format("CorvexAnalytics[Appsflyer] ConversionDataReceived. Successful {0}", isSuccess));
    }
    CorvexAnalytics::OnConversionDataReceived.Raise(isSuccess, data);
}

void Attribution::OnAppOpenAttribution(bool isSuccess, Json data) {
    if (m_settings.m_bAppsFlyerLogging) {
        CorvexCore::Log(Format("CorvexAnalytics[Appsflyer] AppOpenAttribution. Successful {0}", isSuccess));
    }
    CorvexAnalytics::OnAppOpenAttribution.Raise(isSuccess, data);
}

void Attribution::OnDeepLink(std::string sender, DeepLinkEventsArgs link) {
    using enum DeepLinkEventsArgs::Status;
    const std::string received = "CorvexAnalytics[Appsflyer]: DeepLinkReceived";
    CorvexCore::Log(received);
    // FOUND alone isn't enough: without data the link counts as unavailable and is logged as an
    // error below.
    bool isAvailable = link.status == FOUND && !link.deepLink.is_null();
    if (isAvailable) {
        for (const auto& entry : link.deepLink.items()) {
            CorvexCore::Log(
                fmt::format("{} - deepLinkParam - {} : {}", received, entry.key(), ValueText(entry.value())));
        }
    } else if (link.status == FOUND) {
        CorvexCore::LogError(received + " callback invoked with FOUND status but null deepLink data from sender " +
                             sender);
    } else if (link.status == NOT_FOUND) {
        CorvexCore::Log(received + " callback invoked with NOT_FOUND status - no deep link data available");
    } else {
        CorvexCore::LogError(received + " callback invoked with ERROR status - " + link.error);
    }
    // Raised for each outcome, so listeners also learn that there is no link. They must check the
    // first argument before they use the data, which may be null; a link that isn't available is
    // never reported as deferred.
    CorvexAnalytics::OnDeepLinkReceived.Raise(isAvailable, isAvailable && link.isDeferred, link.deepLink);
}

}  // namespace gridlane
