/*
 * Puts banners into the banner service by hand and checks what the screen shows at chosen moments
 * afterwards. The tests play in a running game through the journey helpers, but no goal has to be
 * reached to get its banner. The waits add up from the moment of queueing, so changing one of them
 * moves every later check in that test.
 */
#include "contracts/game/game.h"
#include "contracts/home/i_banner_notification_service.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "tests/support/journey_test.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {
namespace {

class BannersTest : public JourneyTest {
protected:
    // A message without figures leaves all three at -1, as in the tests that look only at the
    // text.
    static void Enqueue(const std::string& message, int start = -1, int finish = -1, int target = -1) {
        Game::Find<IBannerNotificationService>()->EnqueueBannerNotification({.LocalisedSourceString = "Milestones",
                                                                             .Message = message,
                                                                             .ProgressStart = start,
                                                                             .ProgressFinish = finish,
                                                                             .Target = target});
    }
};

TEST_F(BannersTest, CountUpOneAfterTheOtherAndTakeNoTaps) {
    ReachHome();
    Enqueue("Win 5 matches", 3, 5, 5);
    Enqueue("Sell 4 cars", 0, 1, 4);
    // At 0.6s the first banner still shows its start, 3/5, and at 2s it has reached its target of
    // 5. It is gone at 5s, and at 8.5s the second one has counted from 0 to 1.
    Wait(0.6s);
    EXPECT_TRUE(Shows("Banner/3/5"));
    EXPECT_TRUE(CanTap("HomeScreen/Race"));
    Wait(1.4s);
    EXPECT_TRUE(Shows("Banner/Complete"));
    Wait(3s);
    EXPECT_FALSE(Shows("Banner")) << "The title can't be read in between";
    Wait(3.5s);
    EXPECT_TRUE(Shows("Banner/Sell 4 cars"));
    EXPECT_TRUE(Shows("Banner/1/4"));
    Wait(2s);
    EXPECT_FALSE(Shows("Banner"));
}

TEST_F(BannersTest, TellAGoalOnceWhenItMovesOnMeanwhile) {
    ReachHome();
    Enqueue("Win 5 matches");
    Enqueue("Collect 12 cars", 0, 5, 12);
    // Text and target are the same as before and 5 is where the last one ended, so the two become
    // one banner that ends at 7.
    Enqueue("Collect 12 cars", 5, 7, 12);
    See("Banner/Collect 12 cars");
    See("Banner/7/12");
    Wait(10s);
    EXPECT_FALSE(Shows("Banner")) << "The goal is told twice";
}

TEST_F(BannersTest, StandAbovePopupsInEveryWindow) {
    ReachHome();
    Tap("DailyReward");
    for (int width : {1280, 960, 1680}) {
        SetWindow({width, 720});
        Enqueue("Spend 3000 cash on upgrades", 500, 1800, 3000);
        WaitUntil("it has counted", [this] { return Shows("Banner/1,800/3,000"); });
        TakePicture(fmt::format("banner_{}", width));
        // Lets this banner go first, so that the next width is pictured with its own.
        SeeNo("Banner");
    }
}

TEST_F(BannersTest, HaveRoomForTheLongestGoalAndItsButton) {
    SetLanguage("DE");
    SetWindow({960, 720});
    ReachHome();
    // Enqueue has no parameter for a button. The callback does nothing, as the button only has to
    // take up room.
    Game::Find<IBannerNotificationService>()->EnqueueBannerNotification(
        {.LocalisedSourceString = "Ruhmeshalle",
         .Message = "Gewinne 2 Runden der Herausforderung „Erster Gang“",
         .ButtonCallback = [] {},
         .ProgressStart = 1,
         .ProgressFinish = 2,
         .Target = 2});
    See("Banner/Complete");
    TakePicture("banner_longest");
}

TEST_F(BannersTest, OneThatAScreenCutsShortComesAgain) {
    ReachHome();
    Enqueue("Win 5 matches");
    Wait(0.2s);
    // Only the event is sent. It comes 0.2s after the queueing and hides the banner, and the same
    // event for the home screen brings it back.
    Route(UIEventCode::Screen_HasTransitionedIn, Game::ScreenManager()->GetScreen("RaceScenarioIntroScreen"));
    Wait(0.5s);
    EXPECT_FALSE(Shows("Banner"));
    Route(UIEventCode::Screen_HasTransitionedIn, Game::ScreenManager()->GetScreen("HomeScreen"));
    Wait(1s);
    EXPECT_TRUE(Shows("Banner/Win 5 matches"));
}

}  // namespace
}  // namespace gridlane
