#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// What falls from the sky during a race.
NAMED_ENUM(WeatherEffect, int, None, Rain, Snow)

}  // namespace gridlane
