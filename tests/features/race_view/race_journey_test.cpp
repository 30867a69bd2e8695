#include <malloc.h>

#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "tests/support/journey_test.h"
#include "tools/race_view/ui_race_view_test_screen.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

namespace {

class RaceJourneyTest : public JourneyTest {
protected:
    void WatchFiveRacesAndGoHome(bool takesPictures) {
        Game::ScreenManager()->Show<UIRaceViewTestScreen>();
        for (std::string race : {"Rain", "Snow", "Night", "Rolling start", "Stuck"}) {
            Tap(race);
            See("Racing");
            Wait(6s);
            if (takesPictures) {
                TakePicture("race " + race);
            }
            See("Finished");
        }
        EXPECT_TRUE(Scene::Find<RaceWatcher>(Inactive::Skip)->Result().m_car1Stats.m_DNF);
        Back();
        See("HomeScreen");
        Wait(1s);
        EXPECT_FALSE(Scene::Find<TrackData>(Inactive::Include));
    }

    static double MegabytesInUse() {
        Assets::ReleaseUnused();
        return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6;
    }
};

TEST_F(RaceJourneyTest, WatchesFiveRacesTwiceInTheSameMemory) {
    SetPatience(3min);
    ReachHome();
    WatchFiveRacesAndGoHome(true);
    TakePicture("home after the races");
    double afterFirstRound = MegabytesInUse();
    WatchFiveRacesAndGoHome(false);
    printf("MB %.2f %.2f\n", afterFirstRound, MegabytesInUse());
    EXPECT_LT(MegabytesInUse(), afterFirstRound + 0.5);
}

}  // namespace

}  // namespace gridlane
