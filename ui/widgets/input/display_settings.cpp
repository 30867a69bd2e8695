/*
 * Scales the drag threshold, which the whole game shares, to the screen's density, and puts the
 * old value back when the component is destroyed.
 */
#include "ui/widgets/input/display_settings.h"

#include "engine/core/format.h"
#include "engine/ui/pointer.h"
#include "engine/view/display.h"

namespace gridlane {

DESCRIBED(AdaptiveEventSystemDragThreshold)

void AdaptiveEventSystemDragThreshold::OnCreated() {
    m_thresholdBefore = PointerInput::DragThreshold();
    if (m_referenceDPI > 0) {
        // With a density of 300 and a reference of 100, a threshold of 10 becomes 30.
        PointerInput::SetDragThreshold(RoundToInt(double{Display::Density()} / m_referenceDPI * m_thresholdBefore));
    }
}

void AdaptiveEventSystemDragThreshold::OnDestroyed() {
    PointerInput::SetDragThreshold(m_thresholdBefore);
}

}  // namespace gridlane
