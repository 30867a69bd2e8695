#include "platform/services/corvex_analytics.h"

#include "engine/core/format.h"
#include "platform/corvex_core.h"

namespace gridlane {

DESCRIBED(CorvexAnalytics)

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
