/*
 * Turns the panel in each late frame towards the angles it had when enabled, plus the derived
 * class's tilt multiplied by the degrees for each axis.
 */
#include "ui/widgets/adjusters/ui_tilter.h"

#include "engine/program/clock.h"

namespace gridlane {

DESCRIBED(UITilter)

void UITilter::OnEnabled() {
    m_originalEuler = GetTransform().LocalAngles();
}

void UITilter::OnLateFrame() {
    glm::vec2 degrees = m_originalEuler + CalculateNormalisedTilt() * glm::vec2(m_rotationAroundX, m_rotationAroundY);
    glm::quat target = RotationFromAngles({degrees, 0});
    const glm::quat& now = GetTransform().LocalRotation();
    // A quaternion and its negative are the same rotation, so the signs are matched first;
    // otherwise a panel at rest could seem far from its target.
    glm::quat apart = target - (glm::dot(now, target) < 0 ? -now : now);
    if (glm::length(apart) > 1e-4f) {  // otherwise it is at rest, and needn't be drawn again
        // A frame of 0.1 seconds with a scaler of 2 covers 0.2 of the remaining turn; the cap at 1
        // keeps a long frame from overshooting.
        GetTransform().SetLocalRotation(glm::slerp(now, target, std::min(Clock::FrameTime() * m_smoothingScaler, 1.f)));
    }
}

}  // namespace gridlane
