// What a camera beside the track may change on the screen that shows the race.
#pragma once

#include "engine/core/object.h"

namespace engine {
class Camera;
}  // namespace engine

namespace gridlane {

/// The camera uses the first active one in the scene.
class IRaceScreen {
public:
    virtual ~IRaceScreen() = default;
    /// Sets the camera by which the cars' name tags are placed; none means the track's own.
    virtual void SetActiveCamera(const engine::Ref<engine::Camera>& camera) = 0;
    /// Sets the speed at which the race is played: 1 is normal, less is slow motion.
    virtual void SetSlowMotionMultiplier(float multiplier) = 0;
};

}  // namespace gridlane
