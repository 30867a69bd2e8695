/*
 * Holds a position or a pivot in place, fits a child into its parent and spins a rectangle. The
 * two that hold a value do so in OnLateFrame and write only when it differs.
 */
#include "spare/ui/rect_adjusters.h"

#include "engine/program/clock.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIRectTransformLockPosition)
DESCRIBED(AnimationPivotEnforcer)
DESCRIBED(TransformFitter)
DESCRIBED(SpinningTween)

void UIRectTransformLockPosition::LockAt(LockEvent now) {
    if (now == m_lockEvent) {
        m_startPosition = GetTransform().Position();
    }
}

void UIRectTransformLockPosition::OnLateFrame() {
    // Empty until the chosen event has happened; with OnEnable, each enabling remembers a new
    // place.
    if (m_startPosition && GetTransform().Position() != *m_startPosition) {
        GetTransform().SetPosition(*m_startPosition);
    }
}

void AnimationPivotEnforcer::OnLateFrame() {
    if (glm::vec2 pivot(m_pivotX, m_pivotY); m_rectTransform && m_rectTransform->Pivot() != pivot) {
        m_rectTransform->SetPivot(pivot);
    }
}

void TransformFitter::Fit() const {
    UIUtils::FitChildTransform(*m_parentRectTransform, *m_childTransform);
}

void SpinningTween::OnFrame() {
    // At a speed of 90, a frame of 0.02 seconds lowers the z angle by 1.8 degrees.
    m_rectTransform->SetLocalAngles(m_rectTransform->LocalAngles() - glm::vec3(0, 0, m_speed * Clock::FrameTime()));
}

}  // namespace gridlane
