#include "contracts/player/currency_amount.h"

namespace gridlane {

std::string CurrencyAmount::ToString() const {
    return Symbol() + std::to_string(quantity);
}

std::string CurrencyAmount::ToHtmlString() const {
    return fmt::format("<font color='#{:06X}'>{}</font>", Colour(), ToString());
}

CurrencyAmount operator*(const CurrencyAmount& amount, float factor) {
    return {amount.type, static_cast<int>(std::ceil(static_cast<float>(amount.quantity) * factor))};
}

}  // namespace gridlane
