/*
 * Checks, with a clock moved by hand, that a screen's waiting time runs from StartTimer until a
 * screen of exactly the given type has come in, and that it is sent once.
 */
#include "features/analytics/screen_transition_time.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "engine/program/test_frame.h"
#include "foundation/events/event_router.h"
#include "ui/framework/popup_base.h"

namespace gridlane {
namespace {

struct Analytics : Object, IAnalyticsService {
    // Reads the timer at the moment of sending, so waits holds what was measured and also how
    // often it was sent.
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
    ScreenBase& screen = SceneObject::Create("Screen").AddComponent<ScreenBase>();
    PopupBase& derived = SceneObject::Create("Popup").AddComponent<PopupBase>();
    auto analytics = std::make_shared<Analytics>();
    ScreenTransitionTimeAnalyticsService wait(analytics, "TapGo", typeid(ScreenBase));
    Clock::Advance(9);
    wait.StartTimer();
    Clock::Advance(1);
    // A PopupBase is not exactly a ScreenBase, so its arrival must not end the wait. The 9 seconds
    // before the start do not count either: 1 + 0.5 gives 1.5.
    Route(UIEventCode::Screen_HasTransitionedIn, &derived);
    Clock::Advance(0.5);
    Route(UIEventCode::Screen_HasTransitionedIn, &screen);
    Route(UIEventCode::Screen_HasTransitionedIn, &screen);
    EXPECT_THAT(analytics->waits, testing::ElementsAre(testing::DoubleNear(1.5, 0.001)));
}

}  // namespace
}  // namespace gridlane
