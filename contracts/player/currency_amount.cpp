/*
 * Writes an amount with its currency's icon and colour, and scales it by a fraction.
 */
#include "contracts/player/currency_amount.h"

#include "foundation/text/local_text.h"

namespace gridlane {

std::string CurrencyAmount::ToString() const {
    return Symbol() + LocalText::Number(quantity);
}

std::string CurrencyAmount::ToHtmlString() const {
    return fmt::format("<font color='#{:06X}'>{}</font>", Colour(), ToString());
}

CurrencyAmount operator*(const CurrencyAmount& amount, float factor) {
    // Rounds up after multiplying: 5 times 0.5 is 2.5, which becomes 3.
    return {amount.type, static_cast<int>(std::ceil(static_cast<float>(amount.quantity) * factor))};
}

}  // namespace gridlane
