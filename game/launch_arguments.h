// Carries out the command line options that concern the game itself and not the program.
#pragma once

#include "contracts/game/i_save_game_deletion_service.h"

namespace gridlane {

/// "-reset" starts as a new player, "-skiptutorial" leaves out the tutorials, "-language DE" sets the language.
void ProcessLaunchArguments(ISaveGameDeletionService& saveGame);

}  // namespace gridlane
