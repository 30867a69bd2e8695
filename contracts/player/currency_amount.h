// A price or a prize: so much of one currency.
#pragma once

#include "contracts/player/currency_type.h"

namespace gridlane {

struct CurrencyAmount {
    CurrencyType type = CurrencyType::Free;
    int quantity = 0;

    bool IsFree() const { return type == CurrencyType::Free || quantity == 0; }
    const std::string& Symbol() const { return GetCurrencySymbol(type); }
    uint32_t Colour() const { return GetCurrencyColour(type); }
    const std::string& ServerName() const { return GetCurrencyServerName(type); }

    /// The amount as text: the currency's icon and the number.
    std::string ToString() const;
    /// The same in the currency's colour.
    std::string ToHtmlString() const;

    /// Multiplies the amount; a fraction is rounded up.
    friend CurrencyAmount operator*(const CurrencyAmount& amount, float factor);
    friend CurrencyAmount operator*(const CurrencyAmount& amount, int factor) {
        return {amount.type, amount.quantity * factor};
    }
    friend bool operator==(const CurrencyAmount&, const CurrencyAmount&) = default;
};

}  // namespace gridlane
