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
    /// The player's balance; -1 for a currency that has none.
    virtual int GetBalance(CurrencyType type) const = 0;
};

class ICurrencyAdjustmentService : public IInjectable {
public:
    virtual int GetBalance(CurrencyType type) const = 0;
    /// Changes a balance before the server has answered. The server's next answer sets the true balance.
    virtual void ChangeCurrencyLocal(CurrencyType type, int balance, int change) = 0;
};

/// Receives the balances that come with the server's answers.
class ICurrencyReceiver : public IInjectable {
public:
    /// Either record may be null. `endPoint` is the request that was answered.
    virtual void ReceiveCurrencyUpdate(const std::shared_ptr<UserDto>& user,
                                       const std::shared_ptr<WebshopPrizeCurrencyDto>& currencyReceived,
                                       const std::string& endPoint) = 0;
};

}  // namespace gridlane
