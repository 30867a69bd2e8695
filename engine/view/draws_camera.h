// For cameras whose pictures take more than one step.
#pragma once

#include "engine/view/camera.h"

namespace engine {

/// A component beside a camera that draws the camera's part of each frame, while it is enabled. It calls Camera::Draw
/// for the scene itself.
struct IDrawsCamera {
    virtual ~IDrawsCamera() = default;
    virtual void DrawCamera() = 0;
};

}  // namespace engine
