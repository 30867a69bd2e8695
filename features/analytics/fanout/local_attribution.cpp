/*
 * Notes what the attribution client is told, and plays news from a JSON file back to the game.
 * DeliverNews does nothing until Init has set a receiver and Start has run. It is meant to be
 * called repeatedly: it removes a readable file and passes its members to the receiver's
 * callbacks.
 */
#include "features/analytics/fanout/local_attribution.h"

#include "engine/core/file.h"
#include "platform/analytics/attribution_bridge.h"
#include "platform/analytics/parameter_forms.h"
#include "platform/data_folder.h"

namespace gridlane {

std::filesystem::path LocalAttribution::NewsFile() {
    return DataFolder::Path() / "attribution.json";
}

void LocalAttribution::Init(const std::string&, const std::string&, Ref<CorvexAnalyticsAppsFlyerEventBridge> receiver) {
    m_receiver = receiver;
    m_record->Note("init");
}

void LocalAttribution::Start() {
    m_hasStarted = true;
    m_record->Note("start");
}

// An event is judged by the time it happened, not the time it is sent, and is dropped without a
// note if that isn't allowed.
void LocalAttribution::SendEvent(const std::string& name, const Json& parameters, double happenedAt) {
    if (m_record->IsAllowedSince(happenedAt)) {
        m_record->NoteEvent(name, parameters);
    }
}

void LocalAttribution::Log(const std::string& method, const std::string& text) {
    m_record->Note("log", {{"method", method}, {"text", text}});
}

void LocalAttribution::DeliverNews() {
    std::optional<std::string> text = m_hasStarted && m_receiver ? File::Read(NewsFile()) : std::nullopt;
    if (!text || *text == m_unreadableNews) {
        return;
    }
    Json news = Json::parse(*text, nullptr, false);
    // Removal comes before delivery, so the same news isn't delivered twice. After a failure the
    // text is remembered, and the file is ignored until its contents change.
    if (std::error_code error; !news.is_object() || !std::filesystem::remove(NewsFile(), error)) {
        m_unreadableNews = *text;  // the file stays, since its writer may not be done
        engine::Log::Warning(NewsFile().string() + " is left alone: it is no JSON object, or can't be removed");
        return;
    }
    using Bridge = CorvexAnalyticsAppsFlyerEventBridge;
    for (auto [member, deliver] : {std::pair("conversionData", &Bridge::onConversionDataSuccess),
                                   {"conversionDataError", &Bridge::onConversionDataFail},
                                   {"appOpenAttribution", &Bridge::onAppOpenAttribution},
                                   {"appOpenAttributionError", &Bridge::onAppOpenAttributionFailure}}) {
        // Members may be absent; those present are delivered in the order of this list, with the
        // deep link last.
        if (news.contains(member)) {
            ((*m_receiver).*deliver)(ValueText(news[member]));
        }
    }
    if (news.contains("deepLink")) {
        m_receiver->onDeepLink("LocalAttribution", DeepLinkEventsArgs::Read(JsonText(news["deepLink"])));
    }
}

}  // namespace gridlane
