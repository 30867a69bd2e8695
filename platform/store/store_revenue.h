// Calculates what a sale earns: the price without tax and the shop's share, also in dollars and pounds.
#pragma once

#include <optional>
#include <string>

#include "engine/core/format.h"
#include "engine/scene/component.h"
#include "engine/scene/routine.h"
#include "platform/corvex_core.h"
#include "platform/store/pricing_matrix.h"

namespace gridlane {

/// Stands beside CorvexStore, which creates it. The store's country is worked out from its currency once. Exchange
/// rates are fetched on request, and kept in the settings; the game itself asks for none.
class StoreRevenue : public Component {
    DESCRIBE(StoreRevenue, Component, m_supportCurrencyConversion, m_exchangeRateService, m_taxLogging)
public:
    static StoreRevenue& Get();

    /// The country of the store, worked out from its currency. `language` is the device's, such as "FR".
    static std::string CountryOf(const std::string& currency, const std::string& systemCountry,
                                 const std::string& language);
    /// The sales tax as a share; 0 for countries whose prices include no tax.
    static float SalesTaxRateOf(const std::string& country);
    /// What is left of a price: "4.99" gives "2.91" in GB. No result for a text that is no price.
    static std::optional<std::string> NetRevenueOf(std::string price, const std::string& country);

    const std::string& CountryCode();
    float SalesTaxRate() { return SalesTaxRateOf(CountryCode()); }
    std::optional<std::string> CalculateIAPNetRevenue(const std::string& price) {
        return NetRevenueOf(price, CountryCode());
    }
    /// The same in another currency, "USD" or "GBP". No result without an exchange rate.
    std::optional<std::string> CalculateIAPNetRevenueInCurrency(const std::string& price, const std::string& target);

    /// The stored exchange rate, or -1.
    static float ExchangeRate(const std::string& target);
    static void SetExchangeRate(const std::string& target, float rate);
    static int DaysSinceLastExchangeRate(const std::string& target);
    /// Starts to keep the exchange rates up to date: they are fetched when the store is set up, unless they are from
    /// today, and whenever new values of the remote configuration arrive.
    void Awake_Tax();
    void OnDestroy_Tax();
    void GetExchangeRates();
    /// Reads a table of prices and keeps those of the store's country.
    void TaxReadApplePricingMatrix(std::string_view matrix);
    const PricingMatrix& Prices() const { return m_prices; }
    template <class... Values>
    void TaxLog(std::string_view format, const Values&... values) const {
        if (m_taxLogging) {
            CorvexCore::Log("CorvexStore_Tax: " + Format(format, values...));
        }
    }

private:
    void TaxStoreSetup();
    Routine TaxRequestExchangeRates(std::string currency);

    bool m_supportCurrencyConversion = false;
    std::string m_exchangeRateService;  // the service's address, with a "/" at its end
    std::string m_sCountryCode;
    bool m_taxLogging = true;
    PricingMatrix m_prices;
};

}  // namespace gridlane
