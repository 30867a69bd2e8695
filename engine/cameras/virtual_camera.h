// Points of view, of which the best one moves the real camera.
#pragma once

#include <glm/gtc/quaternion.hpp>
#include <vector>

#include "engine/cameras/smooth_path.h"
#include "engine/core/signal.h"
#include "engine/scene/scene_object.h"
#include "engine/view/camera.h"

namespace engine {

/// Several things that a camera keeps in view together.
class TargetGroup : public Component {
    DESCRIBE(TargetGroup, Component, targets)
public:
    struct Target {
        Ref<SceneObject> object{};
        float weight = 1;
        float radius = 0;  // metres around the target that must be in view as well
        MEMBERS(Target, object, weight, radius)
    };
    std::vector<Target> targets;

    /// The weighted middle of all targets; the group's own place when it has none.
    glm::vec3 Center() const;
    /// The radius of the sphere around the middle that holds all targets with their own radii.
    float Radius() const;
};

/// Carries the virtual camera beside it along a path.
class TrackedDolly : public Component {
    DESCRIBE(TrackedDolly, Component, path, position, offset)
public:
    Ref<SmoothPath> path;
    float position = 0;   // how far along the path, from 0 to 1
    glm::vec2 offset{0};  // metres to the right of the path, and above it
};

/// Where a camera could stand and what it would look at. The real camera shows the one with the highest priority; of
/// equal ones, the one that was switched on last.
class VirtualCamera : public Component {
    DESCRIBE(VirtualCamera, Component, priority, fieldOfView, target, aimOffset, fill, narrowest, lag)
public:
    float priority = 0;
    float fieldOfView = 40;           // degrees
    OptionalRef<SceneObject> target;  // what it looks at; none: it looks along its object's z axis
    glm::vec3 aimOffset{0};           // from the target to the point that it looks at, in world space
    float fill = 0;                   // share of the picture's height that a target group fills; 0: don't zoom
    float narrowest = 10;             // the smallest field of view, in degrees, to which it zooms in for that
    float lag = 0;                    // seconds by which it follows its target

    struct View {
        glm::vec3 position{0};
        glm::quat rotation{1, 0, 0, 0};
        float fieldOfView = 40;
    };
    /// Moves the camera to its place in this frame, and returns what it sees.
    View Update();

    /// The camera whose view is shown now, or none.
    static Ref<VirtualCamera> Best();

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    glm::vec3 m_lookedAt{0};
    bool m_hasLooked = false;
};

/// Put it beside a real camera: it moves that one to the best virtual camera, after all other work of the frame.
class CameraBrain : public Component {
    DESCRIBE(CameraBrain, Component, blendSeconds)
public:
    float blendSeconds = 1;  // how long it moves from one virtual camera to the next; 0: a cut

    Ref<Camera> OutputCamera() const { return Owner().Find<Camera>(); }
    Ref<VirtualCamera> Active() const { return m_active; }

    /// Raised when a brain has moved its camera: the time to place what depends on the view.
    static Signal<Ref<CameraBrain>>& Updated();

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    static void RunAll();
    void Run();

    Ref<VirtualCamera> m_active;
    VirtualCamera::View m_shown;
    VirtualCamera::View m_blendFrom;
    double m_blendStart = -1e9;
};

}  // namespace engine
