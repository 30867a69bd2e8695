#include "features/analytics/screen_transition_time.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "engine/program/test_frame.h"
#include "foundation/events/event_router.h"

namespace gridlane {
namespace {

struct Screen : Object {};
struct DerivedScreen : Screen {};

struct Analytics : Object, IAnalyticsService {
    void SendAnalytic(IGenericAnalyticsEventPayloadHandlerWithEventName&) override {
        waits.push_back(ProfileTimers::CreateTimer("TapGo_Timer")->TotalSeconds());
    }
    void SendAnalytic(const std::string&) override {}
    void UpdateUserProperty(const std::string&, const std::string&) override {}
    void StartRequestContext(RequestAnalyticsContext, const std::string&, const std::string&) override {}
    void EndRequestContext() override {}
    std::shared_ptr<Prefs> Stats() const override { return nullptr; }

    std::vector<double> waits;
};

TEST(ScreenTransitionTime, IsSentOnceWhenThatVeryScreenHasComeIn) {
    TestFrame frame;
    auto analytics = std::make_shared<Analytics>();
    ScreenTransitionTimeAnalyticsService wait(analytics, "TapGo", typeid(Screen));
    Clock::Advance(9);
    wait.StartTimer();
    Clock::Advance(1);
    Route(EnumValue(UIEventCode::Screen_HasTransitionedIn), std::make_shared<DerivedScreen>());
    Clock::Advance(0.5);
    Route(EnumValue(UIEventCode::Screen_HasTransitionedIn), std::make_shared<Screen>());
    Route(EnumValue(UIEventCode::Screen_HasTransitionedIn), std::make_shared<Screen>());
    EXPECT_THAT(analytics->waits, testing::ElementsAre(testing::DoubleNear(1.5, 0.001)));
}

}  // namespace
}  // namespace gridlane
