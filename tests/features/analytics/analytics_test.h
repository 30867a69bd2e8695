// A journey whose reports are read afterwards.
#pragma once

#include "contracts/game/game.h"
#include "features/analytics/collector/analytics_handlers.h"
#include "features/analytics/fanout/local_analytics_services.h"
#include "features/consent/data_processors.h"
#include "features/consent/privacy.h"
#include "tests/support/journey_test.h"
#include "tests/support/reports.h"

namespace gridlane {

class AnalyticsTest : public JourneyTest {
protected:
    /// Lets this journey send web hits. Other journeys send none.
    static void SendWebHits() { LocalAnalyticsServices::SetWebHost(std::string(DirectHttp::kHost)); }
    static Prefs& Stats() { return *Game::Find<IAnalyticsService>()->Stats(); }
    /// Starts the game as a new process would: it knows only the refusals that are in the files.
    void StartAfresh() {
        Quit();
        ForgetRefusals();
        ReachHome();
    }

private:
    /// Forgets the refusals, which normally last as long as the process.
    static void ForgetRefusals() {
        for (const DataProcessor& processor : DataProcessors()) {
            Privacy::SetLimitTrackingEnabled(processor.name, false);
            Privacy::SetCoppaEnabled(processor.name, false);
            Privacy::EnableFullPrivacyForDataProcessor(processor.name, false);
        }
    }
};

}  // namespace gridlane
