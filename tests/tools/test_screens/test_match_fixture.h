// Journeys on the screens on which developers race any two cars.
#pragma once

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "features/race_view/challenge_renderer.h"
#include "match/races/challenge_list.h"
#include "tests/support/journey_test.h"
#include "tools/play/features/debug_pages.h"
#include "tools/test_screens/ui_test_car_picker.h"
#include "tools/test_screens/ui_test_race_picker.h"

namespace gridlane {

// Opens a test screen from the debug panel and reads its pickers directly, so that tests can
// compare the chosen cards and races themselves and not just their captions.
class TestMatchJourney : public JourneyTest {
protected:
    TestMatchJourney() { SetDebugging(); }

    void Enter(const std::string& mode = "Test Match Mode") {
        ReachHome();
        PressInPanel(*this, "Shortcuts", mode);
        See("Random all");
    }
    // The options can be tapped only once the list is open, hence the two steps.
    void Choose(const std::string& list, const std::string& option) {
        Tap(list + "/List");
        Tap("Options/" + option);
    }
    void AwaitTrack() {
        // The race is taken when the wait begins. Call this after the last choice, or it waits for
        // the track of an earlier race.
        WaitUntil("the track",
                  [this, race = Race()] { return Game::ChallengeRenderer()->HasLoaded(*race) && CanTap("Play"); });
    }

    /// "Player" or "Opponent".
    std::shared_ptr<CardRecord> CardOf(const std::string& side) {
        // The picker is found from the parent of the side's "Upgrades", below which it lies.
        return Find(side + "/Upgrades").Parent()->Find<UITestCarPicker>()->Card();
    }
    std::shared_ptr<ChallengeData> Race() { return Find("Challenge").Parent()->Find<UITestRacePicker>()->Race(); }
    std::vector<std::string> OptionsOf(const std::string& list) {
        return Find(list + "/List").Find<DropDown>()->Options();
    }
};

}  // namespace gridlane
