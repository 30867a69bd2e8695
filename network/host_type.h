// Which server the game talks to, and how urgent a request to it is.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(HostType, int, Dev, Test, Prod, Local, Staging)

/// Lower goes first.
NAMED_ENUM(RequestPriority, int, VeryUrgent = 0, Urgent = 1, High = 3, Medium = 9, Normal = 10, Low = 15, VeryLow = 20)

}  // namespace gridlane
