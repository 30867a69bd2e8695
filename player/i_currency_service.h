// What the player has to spend.
#pragma once

#include "foundation/injectable.h"
#include "player/currency_amount.h"

namespace gridlane {

class ICurrencyService : public IInjectable {
public:
    virtual bool IsBoughtCurrency(const CurrencyAmount& cost) const = 0;
    virtual bool CanAfford(const CurrencyAmount& cost) const = 0;
    /// -1 for a currency that has no balance.
    virtual int GetBalance(CurrencyType type) const = 0;
};

class ICurrencyAdjustmentService : public IInjectable {
public:
    virtual int GetBalance(CurrencyType type) const = 0;
    /// Ahead of the server, whose next answer settles the balance.
    virtual void ChangeCurrencyLocal(CurrencyType type, int balance, int change) = 0;
};

}  // namespace gridlane
