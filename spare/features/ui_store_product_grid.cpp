/*
 * Lets the controller fill the product grid before the base class refreshes it, and passes a slot
 * button's clicks on with its index.
 */
#include "spare/features/ui_store_product_grid.h"

namespace gridlane {

DESCRIBED(UIStoreProductGrid)
DESCRIBED(UIStoreSlotButtonBehaviour)

void UIStoreProductGrid::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIElementController<UIStoreProductGrid>>()) {
        controller->RefreshUI(*this);
    }
    UIGrid::OnRefreshContent(parameter);
}

void UIStoreSlotButtonBehaviour::OnButtonClick() {
    if (m_buttonAction) {
        m_buttonAction(m_productIndex);
    }
}

}  // namespace gridlane
