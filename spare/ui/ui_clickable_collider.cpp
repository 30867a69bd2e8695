/*
 * Limits clicks to a polygon, whose corners are in local space, so the screen position is
 * converted first.
 */
#include "spare/ui/ui_clickable_collider.h"

#include "engine/ui/canvas.h"
#include "spare/ui/polygon_area.h"

namespace gridlane {

DESCRIBED(UIClickableCollider)

bool UIClickableCollider::IsRaycastLocationValid(glm::vec2 screenPosition) const {
    return Owner().Find<PolygonArea>()->Contains(Canvas::ScreenToLocal(screenPosition, *Owner().GetRect()));
}

void UIClickableCollider::OnPointerClick(PointerEvent& event) {
    // Tests the click's own position, whatever the pointer filter answered earlier.
    if (IsRaycastLocationValid(event.position)) {
        clicked.Raise();
    }
}

}  // namespace gridlane
