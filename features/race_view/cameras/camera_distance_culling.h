// Hides what is too small to be seen from afar, which saves much of the drawing.
#pragma once

#include "engine/view/camera.h"

namespace gridlane {

/// Hides small scenery that is farther away than Near, and larger scenery that is farther away than Far.
class CameraDistanceCulling : public Component {
    DESCRIBE(CameraDistanceCulling, Component, Near, Far)
public:
    float Near = 100;
    float Far = 200;

protected:
    void OnFirstFrame() override;
};

}  // namespace gridlane
