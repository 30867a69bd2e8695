// The folder that holds the game's data/, as opposed to the player's DataFolder.
#pragma once

namespace gridlane {

/// Makes it the working folder, wherever the program was started: all code names the game's files from there. It is the
/// nearest one at or above the program. Paths that a person has typed must be made absolute first.
void EnterOwnFolder();

}  // namespace gridlane
