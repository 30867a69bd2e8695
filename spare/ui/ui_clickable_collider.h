// A button with the shape of a polygon, for example a sector of a map.
#pragma once

#include "engine/core/signal.h"
#include "engine/ui/pointer.h"

namespace gridlane {

/// Put it beside a graphic and a PolygonArea, for example for a sector of a map. Only touches inside the polygon count;
/// all others go to what is behind.
class UIClickableCollider : public Component, public IPointerClick, public IPointerFilter {
    DESCRIBE(UIClickableCollider, Component, clicked)
public:
    Signal<> clicked;

    bool IsRaycastLocationValid(glm::vec2 screenPosition) const;
    bool AcceptsPointer(glm::vec2 screenPosition, const Camera*) const override {
        return IsRaycastLocationValid(screenPosition);
    }
    void OnPointerClick(PointerEvent& event) override;
};

}  // namespace gridlane
