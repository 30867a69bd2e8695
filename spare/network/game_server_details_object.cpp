/*
 * Completes the description that DESCRIBE begins in the class.
 */
#include "spare/network/game_server_details_object.h"

namespace gridlane {

DESCRIBED(GameServerDetailsObject)

}  // namespace gridlane
