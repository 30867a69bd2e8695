// Whether a locked ladder asks for all of its requirements or for one of them.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// The first requirement of a list decides for the whole list.
NAMED_ENUM(LadderRequirementCondition, int, And, Or)

}  // namespace gridlane
