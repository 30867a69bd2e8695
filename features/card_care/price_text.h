// How the price of looking after a card is written.
#pragma once

#include "contracts/player/currency_amount.h"
#include "contracts/player/currency_type.h"
#include "platform/languages/localisation.h"

namespace gridlane {

/// The currency's sign and the number, in the currency's colour; "Free" for nothing.
inline std::string PriceText(CurrencyAmount price) {
    if (price.type == CurrencyType::Free) {
        return Localisation::Localise("PRODUCT_FREE");
    }
    return fmt::format("<color=#{:06X}>{}</color>", price.Colour(), price.ToString());
}

}  // namespace gridlane
