// What a camera beside the track may change about the screen on which a race is watched.
#pragma once

#include "engine/core/object.h"

namespace engine {
class Camera;
}  // namespace engine

namespace gridlane {

/// The first active one in the scene is told.
class IRaceScreen {
public:
    virtual ~IRaceScreen() = default;
    /// By which the cars' name tags are placed; none: the track's own.
    virtual void SetActiveCamera(const engine::Ref<engine::Camera>& camera) = 0;
    /// A factor of its playback clock.
    virtual void SetSlowMotionMultiplier(float multiplier) = 0;
};

}  // namespace gridlane
