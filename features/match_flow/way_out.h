// Where the player goes when a match can't go on.
#pragma once

#include <string>

#include "engine/core/param.h"

namespace gridlane {

class IScreenManager;

/// A failed request ends the mode and takes the match away under its screens. They lead home.
void LeaveBrokenMatch(IScreenManager& screenManager);
/// The screen of a mode, which a game may be without.
void ShowScreenOrHome(IScreenManager& screenManager, const std::string& screenName, const Param& parameter = {});

}  // namespace gridlane
