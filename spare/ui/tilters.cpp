/*
 * Turns the object's movement since the last call into a tilt, relative to the root canvas.
 */
#include "spare/ui/tilters.h"

#include "engine/program/clock.h"
#include "engine/ui/canvas.h"

namespace gridlane {

DESCRIBED(UIGyroTilter)
DESCRIBED(UIMoveTilter)

void UIMoveTilter::OnEnabled() {
    UITilter::OnEnabled();
    // Otherwise the first tilt would include movement made while the component was disabled.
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
    // Vertical movement gives x, horizontal movement gives y. On a canvas 10 wide, 0.1 to the
    // right in 0.02 seconds gives -0.1 / (5 * 0.02) = -1.
    return whole.x > 0 && whole.y > 0 ? glm::vec2(moved.y / whole.y, -moved.x / whole.x) : glm::vec2(0);
}

}  // namespace gridlane
