// One run of the program: data folder, server, window and sheets, then frames until it ends.
#pragma once

#include <functional>

#include "game/command_line.h"

namespace gridlane {

/// `loadScene` asks for what is to be seen: the game's main scene, or one of the lab. Returns the exit status.
int RunGame(const CommandLine& line, const std::function<void()>& loadScene);

}  // namespace gridlane
