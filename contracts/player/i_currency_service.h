// What the player has to spend.
#pragma once

#include <memory>
#include <string>

#include "contracts/player/currency_amount.h"
#include "foundation/injectable.h"

namespace gridlane {

struct UserDto;
struct WebshopPrizeCurrencyDto;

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

/// Takes the balances that an answer of the server brings.
class ICurrencyReceiver : public IInjectable {
public:
    /// Either record may be missing. `endPoint` is what was asked.
    virtual void ReceiveCurrencyUpdate(const std::shared_ptr<UserDto>& user,
                                       const std::shared_ptr<WebshopPrizeCurrencyDto>& currencyReceived,
                                       const std::string& endPoint) = 0;
};

}  // namespace gridlane
