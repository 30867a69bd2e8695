#include "ui/widgets/input/touch_areas.h"

#include "engine/ui/canvas.h"
#include "engine/ui/polygon_area.h"

namespace gridlane {

DESCRIBED(UIInvisibleTouchDetector)
DESCRIBED(UIClickableCollider)

void UIInvisibleTouchDetector::OnPointerDown(PointerEvent&) {
    if (m_cardDeckOptions) {
        m_cardDeckOptions->HideEligibilityDropdown();
    }
}

bool UIClickableCollider::IsRaycastLocationValid(glm::vec2 screenPosition) const {
    return Owner().Find<PolygonArea>()->Contains(Canvas::ScreenToLocal(screenPosition, *Owner().GetRect()));
}

void UIClickableCollider::OnPointerClick(PointerEvent& event) {
    if (IsRaycastLocationValid(event.position)) {
        clicked.Raise();
    }
}

}  // namespace gridlane
