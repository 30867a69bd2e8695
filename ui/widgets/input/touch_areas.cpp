/*
 * Hides the options' drop-down list as soon as a pointer goes down here.
 */
#include "ui/widgets/input/touch_areas.h"

namespace gridlane {

DESCRIBED(UIInvisibleTouchDetector)

void UIInvisibleTouchDetector::OnPointerDown(PointerEvent&) {
    if (m_cardDeckOptions) {
        m_cardDeckOptions->HideEligibilityDropdown();
    }
}

}  // namespace gridlane
