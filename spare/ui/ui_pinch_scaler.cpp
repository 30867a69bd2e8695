/*
 * Scales the object by pinching, within limits, and can restore the scale it had when created.
 */
#include "spare/ui/ui_pinch_scaler.h"

#include <glm/common.hpp>

#include "engine/program/input.h"
#include "engine/ui/scroll_view.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIPinchScaler)

void UIPinchScaler::OnCreated() {
    m_originalScale = GetTransform().LocalScale();
}

void UIPinchScaler::ResetScale() {
    GetTransform().SetLocalScale(m_originalScale);
}

void UIPinchScaler::OnFrame() {
    // With two fingers down the list must not scroll while it is scaled.
    UIUtils::SetBehaviourActive(Owner().Find<ScrollView>(), Input::Touches().size() < 2);
    if (float pinch = PointerInput::Pinch(); pinch != 0) {
        // The change is added, so equal pinches give equal steps at any size.
        glm::vec3 scale = GetTransform().LocalScale() + m_axisMultiplier * pinch * m_speedMultiplier;
        GetTransform().SetLocalScale(glm::clamp(scale, m_minScale, m_maxScale));
    }
}

}  // namespace gridlane
