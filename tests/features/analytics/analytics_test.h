// A journey whose reports are read afterwards.
#pragma once

#include "contracts/game/game.h"
#include "features/analytics/collector/analytics_handlers.h"
#include "features/analytics/fanout/local_analytics_services.h"
#include "features/consent/data_processors.h"
#include "features/consent/privacy.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/analytics.h"

namespace gridlane {

/// An object that has these members, among others.
MATCHER_P(HoldsMembers, members, "holds " + members.dump()) {
    for (const auto& member : members.items()) {
        if (!arg.contains(member.key()) || arg[member.key()] != member.value()) {
            *result_listener << "but not " << member.key() << ": " << arg.dump();
            return false;
        }
    }
    return true;
}
inline auto Says(Json::initializer_list_t members) {
    return HoldsMembers(Json::object(members));
}

class AnalyticsTest : public JourneyTest {
protected:
    AnalyticsTest() { ForgetRefusals(); }
    ~AnalyticsTest() override {
        LocalAnalyticsServices::SetWebHost("");
        ForgetRefusals();
    }

    /// Other journeys send none.
    static void SendWebHits() { LocalAnalyticsServices::SetWebHost(std::string(DirectHttp::kHost)); }
    static Prefs& Stats() { return *Game::Find<IAnalyticsService>()->Stats(); }

private:
    /// They last as long as the process.
    static void ForgetRefusals() {
        for (const DataProcessor& processor : DataProcessors()) {
            Privacy::SetLimitTrackingEnabled(processor.name, false);
        }
    }
};

}  // namespace gridlane
