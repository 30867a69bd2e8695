/*
 * Copies a product into three labels: its name is a key to be localised, its quantity a plain
 * number, and its price comes formatted from the product.
 */
#include "spare/features/ui_periodic_iap_offer.h"

#include "foundation/text/local_text.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIPeriodicIAPOffer)

void UIPeriodicIAPOffer::Setup(const PeriodicIapData& product) {
    m_offerNameLabel->SetText(Localisation::Localise(product.Name));
    m_offerQuantityLabel->SetText(LocalText::Number(product.IntValue));
    m_offerCostLabel->SetText(product.FormattedPrice());
}

}  // namespace gridlane
