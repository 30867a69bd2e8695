// Areas that react to touches without being buttons.
#pragma once

#include "engine/core/signal.h"
#include "engine/ui/pointer.h"

namespace gridlane {

/// The options above the garage. They have a drop-down list of requirements.
class IEligibilityDropdownOwner {
public:
    virtual ~IEligibilityDropdownOwner() = default;
    virtual void HideEligibilityDropdown() = 0;
};

/// Covers the whole screen invisibly behind that list, and closes the list at any touch.
class UIInvisibleTouchDetector : public Component, public IPointerDown {
    DESCRIBE(UIInvisibleTouchDetector, Component, m_cardDeckOptions)
public:
    void OnPointerDown(PointerEvent& event) override;

private:
    OptionalRef<IEligibilityDropdownOwner> m_cardDeckOptions;
};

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
