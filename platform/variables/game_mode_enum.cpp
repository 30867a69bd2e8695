/*
 * Places the DESCRIBED entries of the enumeration assets and game modes.
 */
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

DESCRIBED(GameEnum)
DESCRIBED(GameModeEnum)

}  // namespace gridlane
