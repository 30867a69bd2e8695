// Where the player goes when a match can't go on.
#pragma once

#include <string>

#include "engine/core/param.h"

namespace gridlane {

class IScreenManager;

/// A failed request ends the mode and takes the match away under its screens. They lead home.
void LeaveBrokenMatch(IScreenManager& screenManager);
/// For the screen of a mode, which may not be loaded.
void ShowScreenOrHome(IScreenManager& screenManager, const std::string& screenName, const Param& parameter = {});

}  // namespace gridlane
