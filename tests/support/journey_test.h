// A test that is a player's journey through the real game: its steps are those of tools/play/journey.h.
#pragma once

#include "tools/play/journey.h"

namespace gridlane {

using namespace std::chrono_literals;

/// The environment can ask for more: GRIDLANE_PICTURES=FOLDER for its pictures and a sheet of all screens that it
/// passes, GRIDLANE_SOUNDS=FOLDER for what it sounds like, GRIDLANE_WINDOW=1024x768, GRIDLANE_LANGUAGE=DE,
/// GRIDLANE_SEED=7, GRIDLANE_LOG=1 for the game's log, and GRIDLANE_CHEAT=1 for forgeries of all its requests.
class JourneyTest : public testing::Test, public Journey {
protected:
    JourneyTest();
    void TearDown() override;

    /// The message with which one of the steps fails; empty if none does.
    static std::string FailureOf(const std::function<void()>& steps);
};

}  // namespace gridlane
