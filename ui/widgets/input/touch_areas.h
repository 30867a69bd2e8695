// The shade behind an open list: a touch on it closes the list.
#pragma once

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

}  // namespace gridlane
