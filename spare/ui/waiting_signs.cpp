/*
 * Passes fitting on to an optional fitter, and turns an image about its z axis once per frame.
 */
#include "spare/ui/waiting_signs.h"

namespace gridlane {

DESCRIBED(UILoadingSpinner)
DESCRIBED(Throbber)

void UILoadingSpinner::Fit() const {
    if (m_iconTransformFitter) {
        m_iconTransformFitter->Fit();
    }
}

void Throbber::OnFrame() {
    Transform& turned = Image->GetTransform();
    turned.SetLocalAngles(turned.LocalAngles() + glm::vec3(0, 0, UpdateSpeed));
}

}  // namespace gridlane
