// Writes the prices of everything that is done to a card.
#pragma once

#include "contracts/player/currency_amount.h"
#include "contracts/player/currency_type.h"
#include "platform/languages/localisation.h"

namespace gridlane {

/// The currency's symbol and the number, in the currency's colour. A price of nothing reads "Free".
inline std::string PriceText(CurrencyAmount price) {
    return price.type == CurrencyType::Free ? Localisation::Localise("PRODUCT_FREE") : price.ToHtmlString();
}

}  // namespace gridlane
