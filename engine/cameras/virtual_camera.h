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
        float radius = 0;  // metres around it that are to be seen, too
        MEMBERS(Target, object, weight, radius)
    };
    std::vector<Target> targets;

    /// The middle of all targets by their weight; its own place when there are none.
    glm::vec3 Center() const;
    /// Of the sphere around the middle that holds them all with their radii.
    float Radius() const;
};

/// Carries the virtual camera beside it along a path.
class TrackedDolly : public Component {
    DESCRIBE(TrackedDolly, Component, path, position, offset)
public:
    Ref<SmoothPath> path;
    float position = 0;   // share of the path
    glm::vec2 offset{0};  // metres to the right of the path, and above it
};

/// Where a camera could stand and what it would look at. The highest priority wins; of equal ones the one that was
/// switched on last.
class VirtualCamera : public Component {
    DESCRIBE(VirtualCamera, Component, priority, fieldOfView, target, aimOffset, fill, narrowest, lag)
public:
    float priority = 0;
    float fieldOfView = 40;           // degrees
    OptionalRef<SceneObject> target;  // looked at; none: it looks where its object does
    glm::vec3 aimOffset{0};           // from the target, in the world
    float fill = 0;                   // share of the picture's height that a target group is to fill; 0: as it comes
    float narrowest = 10;             // field of view down to which it may zoom in for that
    float lag = 0;                    // seconds by which it follows its target

    struct View {
        glm::vec3 position{0};
        glm::quat rotation{1, 0, 0, 0};
        float fieldOfView = 40;
    };
    /// Moves it to where it is to be in this frame.
    View Update();

    /// The one that is to be seen now, or none.
    static Ref<VirtualCamera> Best();

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    glm::vec3 m_lookedAt{0};
    bool m_hasLooked = false;
};

/// Beside a real camera: moves it to the best virtual one, after all other work of the frame.
class CameraBrain : public Component {
    DESCRIBE(CameraBrain, Component, blendSeconds)
public:
    float blendSeconds = 1;  // of the way from one virtual camera to the next; 0: a cut

    Ref<Camera> OutputCamera() const { return Owner().Find<Camera>(); }
    Ref<VirtualCamera> Active() const { return m_active; }

    /// A brain has moved its camera: the time to place what depends on it.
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
