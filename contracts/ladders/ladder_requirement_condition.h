// How the requirements of a locked ladder belong together.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// The first requirement of a list speaks for all.
NAMED_ENUM(LadderRequirementCondition, int, And, Or)

}  // namespace gridlane
