// What the camera over the track shows.
#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

NAMED_ENUM(TrackCameraMode, int, None, RaceView, TrackView, UIBackground, MapView)

}  // namespace gridlane
