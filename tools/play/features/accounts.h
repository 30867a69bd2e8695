// Other players on the scripted player's device.
#pragma once

#include "tools/play/journey.h"

namespace gridlane {

/// Somebody who never played before goes on with the game. It is as after the last player has deleted their account,
/// but the server still knows them.
void BeginAsNewcomer(Journey& journey);

}  // namespace gridlane
