// What was asked for when the program was started, as far as it concerns the game and not the program.
#pragma once

#include "contracts/game/i_save_game_deletion_service.h"

namespace gridlane {

/// "-reset" starts as a new player, "-skiptutorial" without tutorials, "-language DE" in that language.
void ProcessLaunchArguments(ISaveGameDeletionService& saveGame);

}  // namespace gridlane
