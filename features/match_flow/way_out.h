// Where the player goes when a match can't go on.
#pragma once

#include <string>

#include "engine/core/param.h"

namespace gridlane {

class IScreenManager;

/// Leads home when the server's answer lacks the races, or when a failed request has ended the mode and so has taken
/// the match away while its screens were open.
void LeaveBrokenMatch(IScreenManager& screenManager);
/// Shows that screen of a mode, or the home screen if it isn't loaded.
void ShowScreenOrHome(IScreenManager& screenManager, const std::string& screenName, const Param& parameter = {});

}  // namespace gridlane
