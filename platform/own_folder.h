// Finds the folder that holds the game's data/, which is not the player's DataFolder.
#pragma once

namespace gridlane {

/// Makes it the working folder, wherever the program was started, because all code names the game's files relative to
/// it. It is the nearest folder with data/ at or above the program. Paths that a person has typed must be made absolute
/// first.
void EnterOwnFolder();

}  // namespace gridlane
