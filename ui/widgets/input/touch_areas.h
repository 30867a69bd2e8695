// Places that hear a touch without being buttons.
#pragma once

#include "engine/core/signal.h"
#include "engine/ui/pointer.h"

namespace gridlane {

/// The garage's options, whose list of requirements drops down.
class IEligibilityDropdownOwner {
public:
    virtual ~IEligibilityDropdownOwner() = default;
    virtual void HideEligibilityDropdown() = 0;
};

/// Lies unseen over the whole screen, behind that list, and closes it at any touch.
class UIInvisibleTouchDetector : public Component, public IPointerDown {
    DESCRIBE(UIInvisibleTouchDetector, Component, m_cardDeckOptions)
public:
    void OnPointerDown(PointerEvent& event) override;

private:
    OptionalRef<IEligibilityDropdownOwner> m_cardDeckOptions;
};

/// Beside a graphic and a PolygonArea: only inside the polygon is it hit, as a sector of a map. Elsewhere touches reach
/// what lies behind.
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
