// The sceneries in which a track is shown.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// Sheets and pictures use these names.
NAMED_ENUM(TrackModelVariant, int, None = -1, Temperate, Alpine, Hot, TemperateWet, AlpineWet, TemperateSnow,
           AlpineSnow, Nighttime, Halloween, Christmas, NighttimeWet)

}  // namespace gridlane
