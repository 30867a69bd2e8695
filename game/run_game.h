// One run of the program: prepares the data folder, the server, the window and the sheets, and then runs frames until
// the end.
#pragma once

#include <functional>

#include "game/command_line.h"

namespace gridlane {

/// `loadScene` loads what is to be shown: the game's main scene, or a scene of the lab. Returns the exit status.
int RunGame(const CommandLine& line, const std::function<void()>& loadScene);

}  // namespace gridlane
