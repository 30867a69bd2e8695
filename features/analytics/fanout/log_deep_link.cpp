/*
 * Turns a link that opens the game into one analytics event. While the component is enabled, it
 * listens to the static attribution event, picks the properties it knows out of the link, renames
 * them by a table, lets an optional callback add to them or replace them, and logs the result.
 */
#include "features/analytics/fanout/log_deep_link.h"

#include "platform/services/corvex_analytics.h"

namespace gridlane {

DESCRIBED(LogDeepLink)

/// Each property by its name in a link, and by its name in the event.
static constexpr std::pair<const char*, const char*> kProperties[] = {
    {"c", "Campaign"},
    {"media_source", "MediaSource"},
    {"af_sub0", "SubscriberParameter 0"},
    {"af_sub1", "SubscriberParameter 1"},
    {"af_sub2", "SubscriberParameter 2"},
    {"af_sub3", "SubscriberParameter 3"},
    {"af_sub4", "SubscriberParameter 4"},
    {"deep_link_value", "DeepLinkValue"},
    {"deep_link_sub1", "DeepLinkSubscriberParam"},
};

void LogDeepLink::OnEnabled() {
    CorvexAnalytics::OnAppOpenAttribution.Add(this, &LogDeepLink::OnAppOpenAttribution);
}

void LogDeepLink::OnDisabled() {
    CorvexAnalytics::OnAppOpenAttribution.Remove(this);
}

void LogDeepLink::OnAppOpenAttribution(bool, Json link) {
    Json properties = Json::object();
    for (auto [inLink, inEvent] : kProperties) {
        if (link.contains(inLink)) {
            properties[inEvent] = link[inLink];
        }
    }
    // An unset callback leaves a null Json here. Only an object gets through, since update()
    // throws on other kinds of value.
    if (Json more = GetAdditionalEventProperties ? GetAdditionalEventProperties() : Json(); more.is_object()) {
        properties.update(more);
    }
    CorvexAnalytics::Log(m_eventName, properties);
}

}  // namespace gridlane
