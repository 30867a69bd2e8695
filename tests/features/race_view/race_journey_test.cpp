/*
 * Watches five races from the test screen twice over and checks that going home gives back the
 * track and the memory each time.
 */
#include "engine/assets/assets.h"
#include "tests/support/journey_test.h"
#include "tools/play/memory.h"
#include "tools/race_view/ui_race_view_test_screen.h"

namespace gridlane {

namespace {

class RaceJourneyTest : public JourneyTest {
protected:
    void WatchFiveRacesAndGoHome() {
        UIRaceViewTestScreen::Show();
        for (std::string race : {"Rain", "Snow", "Night", "Rolling start", "Stuck"}) {
            Tap(race);
            See("Racing");
            Wait(6s);
            TakePicture("race " + race);
            See("Finished");
        }
        // The last race in the list is "Stuck", so the result found here has to say that the car
        // didn't finish.
        EXPECT_TRUE(Scene::Find<RaceWatcher>(Inactive::Skip)->Result().m_car1Stats.m_DNF);
        Back();
        See("HomeScreen");
        Wait(1s);
        TakePicture("home after the races");
        EXPECT_FALSE(Scene::Find<TrackData>(Inactive::Include));
    }

    static double MegabytesInUse() {
        Assets::ReleaseUnused();
        return gridlane::MegabytesInUse();
    }
};

TEST_F(RaceJourneyTest, WatchesFiveRacesTwiceInTheSameMemory) {
    SetPatience(3min);
    ReachHome();
    WatchFiveRacesAndGoHome();
    // Measured only after a full round, so what is loaded once and kept counts in the baseline;
    // the second round may add less than 2%.
    double afterFirstRound = MegabytesInUse();
    WatchFiveRacesAndGoHome();
    EXPECT_LT(MegabytesInUse(), afterFirstRound * 1.02);
}

}  // namespace

}  // namespace gridlane
