// Which server the game talks to.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(HostType, int, Dev, Test, Prod, Local, Staging)

}  // namespace gridlane
