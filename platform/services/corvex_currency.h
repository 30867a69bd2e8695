// Named balances that survive a restart.
#pragma once

#include <map>

#include "engine/core/signal.h"
#include "platform/services/corvex_store.h"

namespace gridlane {

/// A balance is stored under the currency's name. Amounts may be negative.
class CorvexCurrency : public CorvexSingleton<CorvexCurrency> {
    DESCRIBE(CorvexCurrency, CorvexSingleton<CorvexCurrency>)
public:
    struct Currency {
        std::string m_sName{};
        std::vector<CorvexStore::Product> m_products{};  // the products that sell it
        int m_balance = 0;                               // the balance at first, until one is stored

        MEMBERS(Currency, m_sName, m_products, m_balance)
    };

    /// Raised after each change, before the call that made it returns. The values are name, new balance, change.
    Signal<std::string, int, int> CurrencyBalanceChanged;

    /// Adds a currency, and offers its products in the store. Returns false when the name is taken.
    bool AddCurrency(Currency currency);
    /// The balance; -1 for an unknown name. For such a name the following functions return false and change nothing.
    int GetBalance(const std::string& name) const;
    bool SetBalance(const std::string& name, int amount);
    bool CurrencyAddToBalance(const std::string& name, int amount, bool logAnalytics);
    /// Also returns false when the balance is lower than the amount.
    bool CurrencySubtractFromBalance(const std::string& name, int amount, bool logAnalytics);

    /// Adds to the report of the next gain what it was for, and by how much it was multiplied.
    void SetCurrencyGiveContext(const std::string& rewardType, float bonus) { m_giveContext = {rewardType, bonus}; }

    /// Credits the currency that a product of the store sells.
    void CurrencyPurchaseComplete(const std::string& productId, bool isActualSale);
    /// Reads the balances again; call it when the stored settings were replaced.
    void CurrencyLoadBalances();

protected:
    void OnCreated() override;

private:
    struct GiveContext {
        std::string rewardType{};
        float bonus = 1;
    };

    /// Changes a balance, stores it and raises the signal.
    bool Change(const std::string& name, int change);

    std::map<std::string, Currency> m_currencies;
    GiveContext m_giveContext;
};

}  // namespace gridlane
