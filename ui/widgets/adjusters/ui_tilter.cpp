#include "ui/widgets/adjusters/ui_tilter.h"

#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"

namespace gridlane {

DESCRIBED(UITilter)
DESCRIBED(UIGyroTilter)
DESCRIBED(UIMoveTilter)

void UITilter::OnEnabled() {
    m_originalEuler = GetTransform().LocalAngles();
}

void UITilter::OnLateFrame() {
    glm::vec2 degrees = m_originalEuler + CalculateNormalisedTilt() * glm::vec2(m_rotationAroundX, m_rotationAroundY);
    glm::quat target = RotationFromAngles({degrees, 0});
    const glm::quat& now = GetTransform().LocalRotation();
    glm::quat apart = target - (glm::dot(now, target) < 0 ? -now : now);
    if (glm::length(apart) > 1e-4f) {  // otherwise it is at rest, and needn't be drawn again
        GetTransform().SetLocalRotation(glm::slerp(now, target, std::min(Clock::FrameTime() * m_smoothingScaler, 1.f)));
    }
}

void UIMoveTilter::OnEnabled() {
    UITilter::OnEnabled();
    m_lastPosition = GetTransform().Position();
    if (Ref<Canvas> canvas = Canvas::Of(Owner()); canvas && canvas->Root().Mode() != CanvasMode::Camera) {
        SetEnabled(false);
    }
}

glm::vec2 UIMoveTilter::CalculateNormalisedTilt() {
    glm::vec3 position = GetTransform().Position();
    glm::vec2 moved = position - std::exchange(m_lastPosition, position);
    Ref<Canvas> canvas = Canvas::Of(Owner());
    if (!canvas) {
        return {0, 0};
    }
    std::array<glm::vec3, 4> corners = canvas->Root().GetRectTransform().WorldCorners();
    // Moving across half the screen within a second gives the full tilt.
    glm::vec2 whole = glm::abs(glm::vec2(corners[2] - corners[0])) / 2.f * Clock::FrameTime();
    return whole.x > 0 && whole.y > 0 ? glm::vec2(moved.y / whole.y, -moved.x / whole.x) : glm::vec2(0);
}

}  // namespace gridlane
