// The screen that the window stands on.
#pragma once

#include "engine/core/enum_type.h"

namespace engine {

NAMED_ENUM(ScreenOrientation, int, Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight, AutoRotation)

class Display {
public:
    /// Pixels per inch; 96 when there is no display, or the desktop doesn't tell.
    static float Density();

    /// The orientation is only remembered: a window doesn't turn.
    static ScreenOrientation Orientation() { return s_orientation; }
    static void SetOrientation(ScreenOrientation orientation) { s_orientation = orientation; }

private:
    static inline ScreenOrientation s_orientation = ScreenOrientation::LandscapeLeft;
};

}  // namespace engine
