// The small widgets that are used on many screens.
#include "contracts/game/game.h"
#include "engine/view/window.h"
#include "network/corvex_backend.h"
#include "platform/phone.h"
#include "tests/support/journey_test.h"
#include "ui/framework/screen_manager.h"
#include "ui/framework/screen_vfx.h"

namespace gridlane {
namespace {

using WidgetsJourney = JourneyTest;

// The note has to be up 1.8 s after the tap and gone 0.3 s later, so these two waits bracket how
// long it stays. A change to that time must keep it between them.
TEST_F(WidgetsJourney, ATapOnThePlayersIdCopiesItAlone) {
    ReachHome();
    Tap("Options");
    See("OPTIONS_TAP_TO_COPY");
    QuickTap("PlayerId");
    Wait(1.8s);
    EXPECT_TRUE(Shows("OPTIONS_COPIED"));
    EXPECT_EQ(Window::Clipboard(), CorvexBackend::Get()->UserId());
    Wait(0.3s);
    EXPECT_FALSE(Shows("OPTIONS_COPIED"));
    EXPECT_TRUE(CanTap("PlayerId"));
    TakePictureInAllShapes("options");
}

TEST_F(WidgetsJourney, TheTopBarWarnsWhileThereIsNoConnection) {
    ReachHome();
    EXPECT_FALSE(Shows("CONNECTION_WARNING"));
    Phone::Current().isConnected = false;
    See("CONNECTION_WARNING");
    Wait(1s);
    TakePicture("no-connection");
    Phone::Current().isConnected = true;
    SeeNo("CONNECTION_WARNING");
}

TEST_F(WidgetsJourney, PrizesFlyToTheTopBarAndLeaveNothingBehind) {
    ReachHome();
    // The first entry spells out std::pair because the braced entries after it take their type
    // from it.
    for (auto [effect, prize] :
         {std::pair("CashBoostFX", PrizeType::Cash), {"GoldBoostFX", PrizeType::Gold}, {"XPBoostFX", PrizeType::XP}}) {
        Game::ScreenManager()->GetScreenVFX()->SpawnVFXForMatchPrize(effect, prize);
        // The effect must be found right after the spawn, or the check that it is gone at the end
        // of the round would pass for an effect that never started.
        EXPECT_TRUE(Scene::FindObject(effect, Inactive::Skip));
        TakeStrip(effect, 9, 1.8s);
        Wait(2.5s);
        // Inactive::Skip leaves switched-off objects out of the search, so an effect that is only
        // switched off counts as gone too.
        EXPECT_FALSE(Scene::FindObject(effect, Inactive::Skip));
    }
}

}  // namespace
}  // namespace gridlane
