// The ways from the shell into the parts of the game.
#pragma once

#include <string>

#include "engine/core/param.h"

namespace gridlane {

class IScreenManager;

/// Shows the screen or opens the popup of that name. Where the game has none, the player is told that it isn't open
/// yet.
void OpenDoor(IScreenManager& screenManager, const std::string& name, const Param& parameter = {},
              std::function<void()> onPopupClosed = nullptr);

/// The same for a game mode, by the name of its asset: "LadderMode".
void EnterGameMode(IScreenManager& screenManager, const std::string& name);

}  // namespace gridlane
