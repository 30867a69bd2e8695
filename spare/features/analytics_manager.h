// The platform's older reporter for adverts, sign-ins and purchases. The game doesn't create it by itself.
#pragma once

#include <optional>
#include <string>

#include "contracts/accounts/social_provider.h"
#include "engine/core/format.h"
#include "platform/corvex_singleton.h"
#include "platform/prefs.h"

namespace gridlane::Corvex {

class AnalyticsManager : public CorvexSingleton<AnalyticsManager> {
    DESCRIBE(AnalyticsManager, CorvexSingleton<AnalyticsManager>)
public:
    static void ApplyLatestABTestData();
    /// The number of whole days since this manager was first created on the device.
    std::string DaysSinceInstall() const;
    const Prefs& Stats() const { return *m_stats; }

    /// Both return 0 when the divisor is 0.
    static int SafeDivideInt(int dividend, int divisor);
    static float SafeDivideFloat(float dividend, float divisor) { return divisor == 0 ? 0 : dividend / divisor; }
    template <class... Values>
    static std::string InvariantFormat(std::string_view pattern, const Values&... values) {
        return Format(pattern, values...);
    }
    static std::string Laps() { return InvariantFormat("{0}", 3); }
    static std::string Skill_Race() { return InvariantFormat("{0:00.000}", 100); }
    static std::string Skillgroup_Race() { return InvariantFormat("{0:00}", 10000); }

protected:
    void OnCreated() override;
    void OnDestroyed() override { m_stats->Save(); }

private:
    void Subscribe();
    void FindInstallDate();
    void OnLogIn(ESocialProvider provider);
    static void LogPurchase(const std::string& eventName, const std::string& productId);

    std::optional<Prefs> m_stats;
    DateTime m_installDateTime;
};

}  // namespace gridlane::Corvex
