// The events of the player's balances.
#pragma once

#include "contracts/player/currency_type.h"
#include "foundation/events/event_codes.h"

namespace gridlane {

class CurrencyVariable;

struct CurrencyBalance {
    CurrencyType type = CurrencyType::Free;
    int balance = 0;
};

struct CurrencyChangeEventData {
    CurrencyType type = CurrencyType::Free;
    int newBalance = 0;
    int balanceChange = 0;  // negative for a spend

    std::string TypeAsString() const { return ToText(type); }
};

// clang-format off
EVENT_CODES(CurrencyEvent,
    (SetCurrency, 0, CurrencyBalance)  // move the balance to this figure
    (BalanceChanged, 1, CurrencyChangeEventData)
    (DebugChangeCurrency, 2, CurrencyBalance)
    (UpdatedCurrencyVariable, 3, CurrencyVariable))
// clang-format on

}  // namespace gridlane
