// Named balances that survive a restart.
#pragma once

#include <map>

#include "engine/core/signal.h"
#include "platform/services/corvex_store.h"

namespace gridlane {

/// A balance is stored under the currency's name. Amounts may have any sign.
class CorvexCurrency : public CorvexSingleton<CorvexCurrency> {
    DESCRIBE(CorvexCurrency, CorvexSingleton<CorvexCurrency>)
public:
    struct Currency {
        std::string m_sName{};
        std::vector<CorvexStore::Product> m_products{};  // that sell it
        int m_balance = 0;                               // unless another one is stored

        MEMBERS(Currency, m_sName, m_products, m_balance)
    };

    /// After each change, before the call that made it returns: name, new balance, change.
    Signal<std::string, int, int> CurrencyBalanceChanged;

    /// Offers its products in the store. False when the name is taken.
    bool AddCurrency(Currency currency);
    /// -1 for a name that nobody has added. The following ones answer false and change nothing then.
    int GetBalance(const std::string& name) const;
    bool SetBalance(const std::string& name, int amount);
    bool CurrencyAddToBalance(const std::string& name, int amount, bool logAnalytics);
    /// False also when there is less than that.
    bool CurrencySubtractFromBalance(const std::string& name, int amount, bool logAnalytics);

    /// Said of the next gain that is logged: what it was for, and by how much it was multiplied.
    void SetCurrencyGiveContext(const std::string& rewardType, float bonus) { m_giveContext = {rewardType, bonus}; }

    /// Credits what a product of the store sells.
    void CurrencyPurchaseComplete(const std::string& productId, bool isActualSale);
    /// The stored settings were replaced: the balances follow.
    void CurrencyLoadBalances();

protected:
    void OnCreated() override;

private:
    struct GiveContext {
        std::string rewardType{};
        float bonus = 1;
    };

    /// Stores the new balance and tells of it.
    bool Change(const std::string& name, int change);

    std::map<std::string, Currency> m_currencies;
    GiveContext m_giveContext;
};

}  // namespace gridlane
