// Tests that watch races without the rest of the game.
#pragma once

#include <gmock/gmock.h>

#include "foundation/sheets/design_sheets.h"
#include "tests/support/heard_log.h"
#include "tools/race_view/race_studio.h"

namespace gridlane {

/// Fails on any line in the log that the test hasn't asked for by ExpectLog.
class StudioTest : public testing::Test, protected RaceStudio {
protected:
    static constexpr const char* kLowCar = "Dabchick S 1989";
    static constexpr const char* kHighCar = "Iwana 1987";

    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }
    StudioTest() : RaceStudio(Rigs::On) {}
    void TearDown() override { EXPECT_THAT(m_log.Lines(), testing::ElementsAreArray(m_expected)); }

    void ExpectLog(const std::string& words) { m_expected.push_back(testing::HasSubstr(words)); }
    void Watch(const std::string& race, const std::string& player = kLowCar, const std::string& opponent = kHighCar) {
        Load({race, TrackModelVariant::Temperate, player, opponent});
        Start();
    }
    const RacingCar& Player() const { return RaceView().CarOf(Racer::Player); }
    const RacingCar& Opponent() const { return RaceView().CarOf(Racer::Opponent); }
    bool IsOver() const { return Watcher().GetState() == RaceWatcher::State::Over; }

private:
    HeardLog m_log;
    std::vector<testing::Matcher<std::string>> m_expected;
};

}  // namespace gridlane
