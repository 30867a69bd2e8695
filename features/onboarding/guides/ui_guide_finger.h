// The hand that shows the player where to tap, or what to drag where.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas_group.h"

namespace gridlane {

/// Made from the template "GuideFinger", whose pivot is the fingertip. Positions are those of its parent's space.
class UIGuideFinger : public Component {
    DESCRIBE(UIGuideFinger, Component, m_group, m_waitTime)
public:
    /// Points at the target from the first side that has room for the hand, and where it hides nothing of what is kept
    /// in view. Returns the area that it covers.
    Rect PointAt(const Rect& target, const Rect& keptInView);
    void Drag(glm::vec2 from, glm::vec2 to);
    void Hide() { Owner().SetActive(false); }

protected:
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    enum class Gesture { Tap, Drag };

    void Show(Gesture gesture, glm::vec2 from, glm::vec2 to, float degrees);

    Ref<CanvasGroup> m_group;
    float m_waitTime = 0.75f;  // seconds between two drags

    Gesture m_gesture = Gesture::Tap;
    glm::vec2 m_from{0};
    glm::vec2 m_to{0};
    double m_shownAt = 0;
};

}  // namespace gridlane
