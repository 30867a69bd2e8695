/*
 * Keeps named balances in memory and in the player prefs. Once a currency has been added, its
 * balance changes only through Change, which updates the map, stores the value and then raises the
 * signal; the public functions put their checks and analytics around it. Adding a currency also
 * registers its products, and a completed purchase finds its way back through the product's game
 * item.
 */
#include "platform/services/corvex_currency.h"

#include "platform/corvex_player_prefs.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

DESCRIBED(CorvexCurrency)

void CorvexCurrency::OnCreated() {
    CorvexPlayerPrefs::PrefsUpdatedEvent.Add(this, &CorvexCurrency::CurrencyLoadBalances);
}

bool CorvexCurrency::AddCurrency(Currency currency) {
    if (m_currencies.contains(currency.m_sName)) {
        return false;
    }
    // A stored balance wins over the initial one.
    currency.m_balance = CorvexPlayerPrefs::GetInt(currency.m_sName, currency.m_balance);
    for (CorvexStore::Product& product : currency.m_products) {
        // CurrencyPurchaseComplete later finds the currency by this name.
        product.m_sGameItem = currency.m_sName;
        product.m_bIsConsumable = true;
        CorvexStore::Get()->AddProduct(std::make_shared<CorvexStore::Product>(product));
    }
    m_currencies.emplace(currency.m_sName, std::move(currency));
    return true;
}

int CorvexCurrency::GetBalance(const std::string& name) const {
    auto at = m_currencies.find(name);
    return at == m_currencies.end() ? -1 : at->second.m_balance;
}

bool CorvexCurrency::SetBalance(const std::string& name, int amount) {
    // With a balance of 30, setting 100 becomes a change of 70. For an unknown name the difference
    // is meaningless, but Change refuses it.
    return Change(name, amount - GetBalance(name));
}

bool CorvexCurrency::CurrencyAddToBalance(const std::string& name, int amount, bool logAnalytics) {
    if (!Change(name, amount)) {
        return false;
    }
    if (logAnalytics) {
        // Taking the context also resets it, so it describes one logged gain only. A gain that
        // isn't logged leaves it in place.
        GiveContext context = std::exchange(m_giveContext, {});
        CorvexAnalytics::LogCurrencyGiven(name, amount, context.rewardType, context.bonus);
        CorvexAnalytics::LogCurrencyBalance(name, GetBalance(name));
    }
    return true;
}

bool CorvexCurrency::CurrencySubtractFromBalance(const std::string& name, int amount, bool logAnalytics) {
    if (GetBalance(name) < amount || !Change(name, -amount)) {
        return false;
    }
    if (logAnalytics) {
        CorvexAnalytics::LogCurrencyBalance(name, GetBalance(name));
    }
    return true;
}

void CorvexCurrency::CurrencyPurchaseComplete(const std::string& productId, bool /*isActualSale*/) {
    std::shared_ptr<CorvexStore::Product> product = CorvexStore::Get()->GetProduct(productId);
    if (product && m_currencies.contains(product->m_sGameItem)) {
        // This must come right before the gain, which uses it up. 500 Gems give "IAP_Gems_500".
        SetCurrencyGiveContext(fmt::format("IAP_{}_{}", product->m_sGameItem, product->m_nQuantity), 1);
        CurrencyAddToBalance(product->m_sGameItem, product->m_nQuantity, true);
    }
}

void CorvexCurrency::CurrencyLoadBalances() {
    for (const auto& [name, currency] : m_currencies) {
        // Only balances that differ are set, so unchanged ones raise no signal.
        if (int stored = CorvexPlayerPrefs::GetInt(name, currency.m_balance); stored != currency.m_balance) {
            SetBalance(name, stored);
        }
    }
}

bool CorvexCurrency::Change(const std::string& name, int change) {
    auto at = m_currencies.find(name);
    if (at == m_currencies.end()) {
        return false;
    }
    int balance = at->second.m_balance += change;
    CorvexPlayerPrefs::SetInt(name, balance);
    // Raised last, so listeners that ask for the balance already get the new one.
    CurrencyBalanceChanged.Raise(name, balance, change);
    return true;
}

}  // namespace gridlane
