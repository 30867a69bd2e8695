// What a sale earns: the price without tax and the shop's share, also in dollars and pounds.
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

    /// `language` is the device's, such as "FR".
    static std::string CountryOf(const std::string& currency, const std::string& systemCountry,
                                 const std::string& language);
    /// As a share; 0 where prices hold no tax.
    static float SalesTaxRateOf(const std::string& country);
    /// "4.99" gives "2.91" in GB. None for a text that is no price.
    static std::optional<std::string> NetRevenueOf(std::string price, const std::string& country);

    const std::string& CountryCode();
    float SalesTaxRate() { return SalesTaxRateOf(CountryCode()); }
    std::optional<std::string> CalculateIAPNetRevenue(const std::string& price) {
        return NetRevenueOf(price, CountryCode());
    }
    /// The target is "USD" or "GBP". None without a rate.
    std::optional<std::string> CalculateIAPNetRevenueInCurrency(const std::string& price, const std::string& target);

    /// -1 when none is stored.
    static float ExchangeRate(const std::string& target);
    static void SetExchangeRate(const std::string& target, float rate);
    static int DaysSinceLastExchangeRate(const std::string& target);
    /// From now on rates that aren't today's are fetched whenever the store is set up, and all when the
    /// experiments' data arrives.
    void Awake_Tax();
    void OnDestroy_Tax();
    void GetExchangeRates();
    /// Keeps the prices of the store's country.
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
    std::string m_exchangeRateService;  // its address, with a "/" at the end
    std::string m_sCountryCode;
    bool m_taxLogging = true;
    PricingMatrix m_prices;
};

}  // namespace gridlane
