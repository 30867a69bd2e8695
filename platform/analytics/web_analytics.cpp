/*
 * Decides once, when it is constructed, whether this device sends hits at all, and builds the part
 * of the address that all its hits share. The public logging methods reduce an event or a screen
 * to a few texts, check the sample and the setting for that kind of hit, and append their own
 * escaped fields to that shared part. Submit then runs as a routine on the host, so the caller
 * doesn't wait for the answer. The outcome goes to the log only, and only with both logging
 * settings on.
 */
#include "platform/analytics/web_analytics.h"

#include <charconv>

#include "engine/view/window.h"
#include "foundation/text/parse.h"
#include "foundation/text/split.h"
#include "foundation/text/uri_text.h"
#include "platform/corvex_core.h"
#include "platform/device_facts.h"
#include "platform/device_identity.h"
#include "platform/languages/localisation.h"

namespace gridlane {

// IsInSample already reads the settings and may write a note, so m_settings has to be initialised
// before m_bSample. The order of the declarations in the class ensures this.
WebAnalytics::WebAnalytics(Settings settings, std::shared_ptr<IWebAnalyticsSite> site, Component& host)
    : m_settings(std::move(settings)), m_site(std::move(site)), m_host(host), m_bSample(IsInSample()) {
    glm::ivec2 screen = Window::ScreenSize();
    m_hitStart = fmt::format(
        "{}?v=1&ul={}&sr={}x{}&cid={}&an={}&av={}&tid={}&aid={}", kPath, Localisation::GetSystemLanguageString(),
        screen.x, screen.y, DeviceIdentity::DeviceIdentifier(), EscapeUriText(m_settings.m_sGAAppName),
        DeviceFacts::GetBundleVersion(), m_settings.m_sGAPropertyID, DeviceFacts::GetBundleIdentifier());
    Note(Format("sampling this user={0}", m_bSample));
}

// ---- The sample

bool WebAnalytics::IsInSample() const {
    // A rate of 1 or less takes every device while the service is active. It can't go through
    // SampleId, because a remainder of division by 1 is always 0 and would never equal 1.
    if (!m_settings.m_bGAActive || m_settings.m_nGASampleRate <= 1) {
        return m_settings.m_bGAActive;
    }
    std::optional<uint64_t> id = SampleId(DeviceIdentity::DeviceIdentifier(), m_settings.m_nGASampleRate);
    Note("user sample ID is " + (id ? std::to_string(*id) : "unknown"));
    // An empty result doesn't equal 1, so a device whose identifier can't be read sends nothing.
    return id == 1u;
}

/// Calculates with the first three groups of the identifier, written as a GUID; the third counts highest.
std::optional<uint64_t> WebAnalytics::SampleId(std::string_view deviceIdentifier, int rate) {
    if (deviceIdentifier.size() != 32 || rate < 1) {
        return std::nullopt;
    }
    // Sixteen hexadecimal digits fill 64 bits exactly, so the number can't overflow. An identifier
    // that starts with 0000006500000000 gives 0x65 = 101; at a rate of 100 the remainder is 1, and
    // the device is in the sample.
    std::string digits = fmt::format("{}{}{}", deviceIdentifier.substr(12, 4), deviceIdentifier.substr(8, 4),
                                     deviceIdentifier.substr(0, 8));
    const char* end = digits.data() + digits.size();
    uint64_t number = 0;
    if (std::from_chars(digits.data(), end, number, 16).ptr != end) {
        return std::nullopt;
    }
    return number % static_cast<uint64_t>(rate);
}

void WebAnalytics::TestSampling(int rate) {
    constexpr int kDevices = 1'000'000;
    int sampled = 0;
    for (int i = 0; i < kDevices; ++i) {
        std::string identifier = GUID::Generate().ToString();
        // SampleId expects 32 digits without hyphens and would refuse the identifier otherwise.
        std::erase(identifier, '-');
        sampled += SampleId(identifier, rate) == 1u ? 1 : 0;
    }
    CorvexCore::LogWarning(
        Format("SAMPLING TEST: {0} out of {1} = {2}", sampled, kDevices, static_cast<double>(sampled) / kDevices));
}

// ---- Hits

void WebAnalytics::GALogEventParameters(const std::string& eventName, const AnalyticsPayload& parameters) {
    std::optional<std::string> label;
    std::optional<int> value;
    for (const auto& [key, text] : parameters) {
        // Once a value is found, later numbers count as text. The texts "5" and "7" give value 5
        // and label "7"; "red", "5" and "7" give label "red" and value 5, and the last is dropped.
        if (std::optional<int> number = value ? std::nullopt : Parse<int32_t>(text)) {
            value = number;
        } else if (!label) {
            label = text;
        }
    }
    // Parts after the second are ignored: "Shop.Buy.Gold" is sent as category Shop and action Buy.
    if (std::vector<std::string> parts = Split(eventName, '.'); parts.size() >= 2) {
        GALogEvent(parts[0], parts[1], label, value);
    } else {
        GALogEvent(m_settings.m_sGADefaultEventCategory, eventName, label, value);
    }
}

// Here the hit has a label and a value in any case, even if they are empty or 0.
void WebAnalytics::GALogEvent(const std::string& action, const std::string& label, int value) {
    GALogEvent(m_settings.m_sGADefaultEventCategory, action, label, value);
}

void WebAnalytics::GALogEvent(const std::string& category, const std::string& action,
                              const std::optional<std::string>& label, std::optional<int> value) {
    if (!m_bSample || !m_settings.m_bGALogEvents) {
        return;
    }
    std::string valueText = value ? std::to_string(*value) : "";
    Note(fmt::format("LogEvent {}.{}({},{})", category, action, label.value_or(""), valueText));
    // A missing label or value leaves out its whole field. Category Game and action Start with
    // value 3 and no label append "&t=event&ec=Game&ea=Start&ev=3".
    m_host.StartRoutine(
        Submit(fmt::format("{}&t=event&ec={}&ea={}{}{}", m_hitStart, EscapeUriText(category), EscapeUriText(action),
                           label ? "&el=" + EscapeUriText(*label) : "", value ? "&ev=" + valueText : "")));
}

void WebAnalytics::GALogScreen(const std::string& screenName) {
    if (m_bSample && m_settings.m_bGALogScreens) {
        Note("LogScreen " + screenName);
        m_host.StartRoutine(Submit(m_hitStart + "&t=appview&cd=" + EscapeUriText(screenName)));
    }
}

// The hit is taken by value, because the routine still needs the text after the caller's temporary
// string is gone.
Routine WebAnalytics::Submit(std::string hit) {
    bool isVerbose = m_settings.m_bGALogging && m_settings.m_bVerbose;
    if (isVerbose) {
        Note("submitting - " + hit);
    }
    std::shared_ptr<HttpExchange> exchange = m_site->Get(hit);
    if (!exchange) {
        co_return;
    }
    // The routine holds the exchange while it waits and afterwards, which keeps the response below
    // valid.
    AWAIT(Until([exchange] { return exchange->IsDone(); }));
    const HttpResponse& response = exchange->Response();
    if (isVerbose && response.status == 200) {
        Note("success - " + hit);
    } else if (isVerbose) {
        CorvexCore::LogWarning(fmt::format("CorvexAnalytics[Google]: error - {} {}", response.status, response.error));
    }
}

void WebAnalytics::Note(const std::string& text) const {
    if (m_settings.m_bGALogging) {
        CorvexCore::Log("CorvexAnalytics[Google]: " + text);
    }
}

}  // namespace gridlane
