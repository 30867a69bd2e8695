// The screen that the window stands on.
#pragma once

#include "engine/core/enum_type.h"

namespace engine {

NAMED_ENUM(ScreenOrientation, int, Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight, AutoRotation)

class Display {
public:
    /// Pixels to the inch; 96 where the desktop doesn't tell, and without one.
    static float Density();

    /// Only remembered: a window doesn't turn.
    static ScreenOrientation Orientation() { return s_orientation; }
    static void SetOrientation(ScreenOrientation orientation) { s_orientation = orientation; }

private:
    static inline ScreenOrientation s_orientation = ScreenOrientation::LandscapeLeft;
};

}  // namespace engine
