#include "platform/services/corvex_analytics.h"

#include <charconv>

#include "engine/core/format.h"
#include "platform/corvex_core.h"
#include "platform/device_identity.h"

namespace gridlane {

DESCRIBED(CorvexAnalytics)

void CorvexAnalytics::OnCreated() {
    DetermineEventSampling();
    if (m_bFirebaseActive) {
        StartFirebase();
    }
}

EAnalyticsProvider CorvexAnalytics::GetConfigProviders(EAnalyticsProvider providers) const {
    return (providers == EAnalyticsProvider::k_eNone ? m_eDefaultConfigProviders : providers) & m_eProvidersActive &
           m_eProvidersStarted;
}

/// By the last eight digits of the advertising id, so that a device stays in the sample or outside it.
void CorvexAnalytics::DetermineEventSampling() {
    if (m_nEventSamplingRate < 2) {
        m_bEventsSampled = true;
        return;
    }
    std::string id = DeviceIdentity::AdvertisingIdentifier();
    const char* end = id.data() + id.size();
    if (uint32_t number = 0; id.size() >= 8 && std::from_chars(end - 8, end, number, 16).ptr == end) {
        m_bEventsSampled = number % static_cast<uint32_t>(m_nEventSamplingRate) == 0;
    }
}

void CorvexAnalytics::LogWithPayload(const std::string& eventName,
                                     const std::map<std::string, std::string>& parameters) {
    std::string line = "CorvexAnalytics: " + eventName;
    for (const auto& [key, value] : parameters) {
        line += fmt::format(" {}={}", key, value);
    }
    CorvexCore::Log(line);
}

void CorvexAnalytics::LeaveBreadcrumb(const std::string& text) {
    CorvexCore::Log(text);
}

void CorvexAnalytics::LogCurrencyGiven(const std::string& currency, int amount, const std::string& rewardType,
                                       float bonus) {
    CorvexCore::Log(
        fmt::format("CorvexAnalytics: CurrencyGiven {} {} \"{}\" {}", currency, amount, rewardType, ToText(bonus)));
}

void CorvexAnalytics::LogCurrencyBalance(const std::string& currency, int balance) {
    CorvexCore::Log(fmt::format("CorvexAnalytics: CurrencyBalance {} {}", currency, balance));
}

}  // namespace gridlane
