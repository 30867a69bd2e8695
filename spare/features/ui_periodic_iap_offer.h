// A gold or cash offer of the day outside the store.
#pragma once

#include "engine/ui/label.h"
#include "features/store/currency/periodic_iap_manager.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// A tile that shows only one such product.
class UIPeriodicIAPOffer : public UIElement {
    DESCRIBE(UIPeriodicIAPOffer, UIElement, m_offerNameLabel, m_offerQuantityLabel, m_offerCostLabel)
public:
    void Setup(const PeriodicIapData& product);

private:
    Ref<Label> m_offerNameLabel, m_offerQuantityLabel, m_offerCostLabel;
};

}  // namespace gridlane
