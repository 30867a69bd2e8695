// The camera over the track, for labels that belong to a car.
#pragma once

#include "engine/core/object.h"
#include "foundation/injectable.h"

namespace engine {
class Camera;
class CameraBrain;
}  // namespace engine

namespace gridlane {

class ITrackCamera : public IInjectable {
public:
    virtual Ref<Camera> GetCamera() const = 0;
    /// Whether a camera rig shows the race. Labels are then placed by the camera of Brain().
    virtual bool IsUsingDollyRig() const = 0;
    virtual Ref<CameraBrain> Brain() const = 0;
};

}  // namespace gridlane
