/*
 * Chooses among the virtual cameras that are switched on and moves the real camera to the chosen
 * view. The cameras and brains enter themselves in shared lists when enabled and leave them when
 * disabled. In the camera stage of the frame each brain asks for the best camera, has it update
 * its place, aim and zoom, and blends from the view shown before if the choice has changed. Target
 * groups and dollies supply what Update aims at and where it stands.
 */
#include "engine/cameras/virtual_camera.h"

#include <algorithm>
#include <cmath>
#include <mutex>

#include "engine/animation/easing.h"
#include "engine/program/clock.h"
#include "engine/program/frame.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBED(TargetGroup)
DESCRIBED(TrackedDolly)
DESCRIBED(VirtualCamera)
DESCRIBED(CameraBrain)

namespace {

/// Both lists are in the order in which their members were switched on.
std::vector<VirtualCamera*> s_cameras;
std::vector<CameraBrain*> s_brains;

}  // namespace

// ---- What is looked at

glm::vec3 TargetGroup::Center() const {
    glm::vec3 sum(0);
    float weights = 0;
    for (const Target& target : targets) {
        if (target.object) {
            sum += target.object->GetTransform().Position() * target.weight;
            weights += target.weight;
        }
    }
    // Weight 1 at x = 0 and weight 3 at x = 4 give x = 3.
    return weights > 0 ? sum / weights : GetTransform().Position();
}

float TargetGroup::Radius() const {
    glm::vec3 center = Center();
    float radius = 0;
    for (const Target& target : targets) {
        if (target.object && target.weight > 0) {
            radius = std::max(radius, glm::distance(center, target.object->GetTransform().Position()) + target.radius);
        }
    }
    return radius;
}

// ---- Points of view

void VirtualCamera::OnEnabled() {
    s_cameras.push_back(this);
    // The first look after switching on goes straight to the target instead of trailing from an
    // old point.
    m_hasLooked = false;
}

void VirtualCamera::OnDisabled() {
    std::erase(s_cameras, this);
}

Ref<VirtualCamera> VirtualCamera::Best() {
    VirtualCamera* best = nullptr;
    for (VirtualCamera* camera : s_cameras) {
        // Only a strictly higher priority holds its place, so of equal ones the later in the list
        // wins.
        best = best && best->priority > camera->priority ? best : camera;
    }
    return best;
}

VirtualCamera::View VirtualCamera::Update() {
    Transform& place = GetTransform();
    float roll = 0;
    auto dolly = Owner().Find<TrackedDolly>();
    if (dolly && dolly->IsEnabled() && dolly->path) {
        SmoothPath::Place onPath = dolly->path->At(dolly->position);
        glm::vec3 right = RotationTowards(onPath.forward) * glm::vec3(1, 0, 0);
        // The sideways offset follows the path's direction, while the height is added along the
        // world's y axis.
        place.SetPosition(onPath.position + right * dolly->offset.x + glm::vec3(0, dolly->offset.y, 0));
        roll = onPath.roll;
        if (!target) {
            place.LookAt(place.Position() + onPath.forward);
        }
    }
    View view{place.Position(), place.Rotation(), fieldOfView};
    if (target) {
        auto group = target->Find<TargetGroup>();
        glm::vec3 wanted = (group ? group->Center() : target->GetTransform().Position()) + aimOffset;
        // The exponential makes the lag independent of the frame rate: with a lag of 0.5 s, a
        // frame of 0.1 s covers 1 - exp(-0.2), about 18% of the way.
        float share = m_hasLooked && lag > 0 ? 1 - std::exp(-Clock::FrameTime() / lag) : 1;
        m_lookedAt = glm::mix(m_lookedAt, wanted, share);
        m_hasLooked = true;
        place.LookAt(m_lookedAt);
        view.rotation = place.Rotation();
        float distance = glm::distance(view.position, m_lookedAt);
        if (group && fill > 0 && distance > 0) {
            // Half the picture's height at that distance has to be radius / fill. Radius 2, fill
            // 0.5 and distance 10 give 2 * atan(0.4), about 43.6 degrees.
            float needed = glm::degrees(2 * std::atan(group->Radius() / fill / distance));
            // The inner max keeps the upper limit from falling below the lower one, which
            // std::clamp requires.
            view.fieldOfView = std::clamp(needed, narrowest, std::max(narrowest, fieldOfView));
        }
    }
    // Multiplied on the right, the roll turns the view about its own z axis. It goes into the
    // returned view only, not into this object's transform.
    view.rotation *= glm::angleAxis(glm::radians(roll), glm::vec3(0, 0, 1));
    return view;
}

// ---- The real camera

void CameraBrain::OnEnabled() {
    static std::once_flag joined;
    std::call_once(joined, [] { Frame::Add(FrameStage::Cameras, &CameraBrain::RunAll); });
    s_brains.push_back(this);
}

void CameraBrain::OnDisabled() {
    std::erase(s_brains, this);
    // With no active camera remembered, the next run after switching on cuts instead of blending.
    m_active = nullptr;
}

Signal<Ref<CameraBrain>>& CameraBrain::Updated() {
    static Signal<Ref<CameraBrain>> signal;
    return signal;
}

void CameraBrain::RunAll() {
    // Walks a copy, since listeners to Updated may switch brains on or off and so change the list.
    for (CameraBrain* brain : std::vector(s_brains)) {
        brain->Run();
        Updated().Raise(brain);
    }
}

void CameraBrain::Run() {
    Ref<VirtualCamera> best = VirtualCamera::Best();
    if (!best) {
        return;
    }
    double now = Clock::GameTime();
    if (best != m_active) {
        // For the first camera the start lies a whole blend before time 0, so the share is already
        // 1 and it is shown at once.
        m_blendStart = m_active ? now : -blendSeconds;
        // Starts from what was last shown, not from the old camera's view, so a change in the
        // middle of a blend doesn't jump.
        m_blendFrom = m_shown;
        m_active = best;
    }
    VirtualCamera::View view = best->Update();
    // For blendSeconds of 0 this quotient is meaningless; the test below then ignores it.
    auto share = static_cast<float>((now - m_blendStart) / blendSeconds);
    if (blendSeconds > 0 && share < 1) {
        share = Ease(EaseCurve::InOutSine, share);
        view.position = glm::mix(m_blendFrom.position, view.position, share);
        view.rotation = glm::slerp(m_blendFrom.rotation, view.rotation, share);
        view.fieldOfView = glm::mix(m_blendFrom.fieldOfView, view.fieldOfView, share);
    }
    m_shown = view;
    GetTransform().SetPosition(view.position);
    GetTransform().SetRotation(view.rotation);
    if (Ref<Camera> camera = OutputCamera()) {
        camera->fieldOfView = view.fieldOfView;
    }
}

}  // namespace engine
