// The kinds of server that the game can talk to.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(HostType, int, Dev, Test, Prod, Local, Staging)

}  // namespace gridlane
