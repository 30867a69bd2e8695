#pragma once

#include <map>
#include <string>

#include "engine/core/signal.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

/// The front of the outside analytics services. There are none yet: what it is told stands in the log.
class CorvexAnalytics : public CorvexSingleton<CorvexAnalytics> {
    DESCRIBE(CorvexAnalytics, CorvexSingleton<CorvexAnalytics>)
public:
    Signal<> ABTestDataReceived;

    static void SetUserID(const std::string& /*userId*/) {}
    static void SetCrashlyticsUserId(const std::string& /*userId*/) {}
    static void StartSession() {}
    static void LogWithPayload(const std::string& eventName, const std::map<std::string, std::string>& parameters = {});

    /// The values of A/B tests reach the game's objects by message, or are written into their fields.
    static void ApplyABTestAttributes() {}
    static void AutoApplyABTestAttributes() {}

    /// For the report of a crash that may follow.
    static void LeaveBreadcrumb(const std::string& text);
    static void LogCurrencyGiven(const std::string& currency, int amount, const std::string& rewardType, float bonus);
    static void LogCurrencyBalance(const std::string& currency, int balance);
};

}  // namespace gridlane
