#include "ui/widgets/input/display_settings.h"

#include "engine/core/format.h"
#include "engine/ui/pointer.h"

namespace gridlane {

DESCRIBED(AdaptiveEventSystemDragThreshold)
DESCRIBED(OrientationEnforcer)

void AdaptiveEventSystemDragThreshold::OnCreated() {
    m_thresholdBefore = PointerInput::DragThreshold();
    if (m_referenceDPI > 0) {
        PointerInput::SetDragThreshold(RoundToInt(double{Display::Density()} / m_referenceDPI * m_thresholdBefore));
    }
}

void AdaptiveEventSystemDragThreshold::OnDestroyed() {
    PointerInput::SetDragThreshold(m_thresholdBefore);
}

}  // namespace gridlane
