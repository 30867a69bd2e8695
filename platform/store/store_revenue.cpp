/*
 * Works out what is left of a price after sales tax and the shop's share, and converts it to
 * dollars or pounds. The store's currency code leads to a country, the country to a tax rate, and
 * that to the net amount. Exchange rates take a separate path: after the store's setup they are
 * fetched, written to the settings with the day, and read back for each conversion. Both paths
 * start from the store's currency code, so the store should know it first.
 */
#include "platform/store/store_revenue.h"

#include <cmath>
#include <map>
#include <memory>

#include "engine/core/date_time.h"
#include "engine/core/format.h"
#include "engine/core/json.h"
#include "engine/program/clock.h"
#include "foundation/text/letter_case.h"
#include "foundation/text/parse.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"
#include "platform/device_facts.h"
#include "platform/http_client.h"
#include "platform/languages/localisation.h"
#include "platform/services/corvex_analytics.h"
#include "platform/services/corvex_store.h"

namespace gridlane {

DESCRIBED(StoreRevenue)

namespace {

// The request's symbols and the age check in TaxStoreSetup spell out the same two codes, so a new
// target has to be added there too.
constexpr const char* kTargets[] = {"USD", "GBP"};

/// Currencies that only one country uses. Its code is the first two letters of the currency's.
constexpr std::string_view kCurrenciesOfOneCountry =
    "AED ALL AMD AOA ARS AUD AWG AZN BDT BGN BOB BRL BSD BYN BZD BAM BWP CAD CLP CNY COP CRC CVE CZK DKK DOP DZD EGP "
    "FJD GBP GHS GTQ HKD HNL HRK HTG HUF IDR ILS INR ISK JMD JOD JPY KES KGS KRW KZT LAK LBP LKR MAD MDL MKD MOP MXN "
    "MUR MYR MZN NAD NGN NIO NOK NPR NZD PAB PEN PGK PHP PKR PLN PYG QAR RON RSD RUB RWF SAR SEK SGD SVC THB TJS TND "
    "TMT TRY TTD TWD TZS UAH UGX UYI UYU UYW UZS VES VND YER ZAR ZMW ZWL";

using Table = std::map<std::string, std::string>;

// An entry of one country settles the answer. A longer list only names candidates, among which
// CountryOf looks for the device's country.
const Table CurrencyCountryMap{
    {"ANG", "NL"},
    {"CHF", "CH,LI"},
    {"EUR", "AT,BE,CY,EE,FI,FR,DE,GR,IE,IT,LV,LT,LU,MT,NL,PT,SK,SI,ES"},
    {"USD", "AL,AR,BA,BR,BS,BY,BZ,CM,CV,DO,EC,FJ,GT,HN,IS,JO,KR,KW,MK,NA,OM,PR,PY,RS,SV,TT,TW,US,UY,ZW"},
    {"XAF", "CM,CF,CG,TD,GO,GA"},
    {"XCD", "AG"},
    {"XOF", "BJ,BF,CI,GW,ML,NE,SN,TG"}};
const Table EuroLanguageCountryMap{{"HU", "AT"}, {"TR", "CY"}, {"ET", "EE"}, {"FI", "FI"}, {"FR", "FR"}, {"DE", "DE"},
                                   {"EL", "GR"}, {"EN", "IE"}, {"IT", "IT"}, {"LV", "LV"}, {"LT", "LT"}, {"NL", "NL"},
                                   {"PT", "PT"}, {"SK", "SK"}, {"SL", "SI"}, {"ES", "ES"}};
const Table USDLanguageCountryMap{{"AR", "BH"}, {"BE", "BY"}, {"EN", "US"}, {"IS", "IS"}, {"UK", "UA"}};

/// The sales tax of each country, in percent.
const std::map<std::string, int> GoogleCountryTaxRate{
    {"MA", 20}, {"AU", 10}, {"IN", 18}, {"NZ", 15}, {"SA", 5},  {"KR", 10}, {"TW", 5},  {"AE", 5},  {"AL", 20},
    {"AT", 20}, {"BY", 20}, {"BE", 21}, {"BG", 20}, {"HR", 25}, {"CY", 19}, {"CZ", 21}, {"DK", 25}, {"EE", 20},
    {"FI", 24}, {"FR", 20}, {"DE", 19}, {"GR", 24}, {"HU", 27}, {"IS", 24}, {"IE", 23}, {"IT", 22}, {"LV", 21},
    {"LI", 8},  {"LT", 21}, {"LU", 17}, {"MT", 18}, {"NL", 21}, {"NO", 25}, {"PL", 23}, {"PT", 23}, {"RO", 19},
    {"RU", 20}, {"RS", 20}, {"SK", 20}, {"SI", 22}, {"ES", 21}, {"SE", 25}, {"TR", 18}, {"GB", 20}};

std::string Lookup(const Table& table, const std::string& key, const std::string& otherwise) {
    return table.contains(key) ? table.at(key) : otherwise;
}

// The result is in whole units with two decimals, not in cents: 2.935 and a bit becomes 294, then
// "2.94". In the default rounding mode an exact half goes to the even neighbour.
std::string InCents(float amount) {
    return Format("{0:0.00}", std::nearbyint(double{amount} * 100) / 100);
}

// The store's currency is part of the key, as in "ExchangeRateEURUSD", so rates for one currency
// are never read for another.
std::string RateKey(const std::string& target) {
    return "ExchangeRate" + CorvexStore::Get()->CurrencyCode() + target;
}

int Today() {
    return static_cast<int>((Clock::UtcNow() - DateTime::FromUnixSeconds(0)).TotalDays());
}

}  // namespace

StoreRevenue& StoreRevenue::Get() {
    return *CorvexStore::Get()->Owner().Find<StoreRevenue>();
}

// Takes the first source that settles it: the currency, the device's country, then the language.
// "GBP" gives "GB" at once. "EUR" on a device set to "US" isn't settled by the country, so the
// language "FR" gives "FR".
std::string StoreRevenue::CountryOf(const std::string& currency, const std::string& systemCountry,
                                    const std::string& language) {
    // Without the check of the length, an empty code or a fragment such as "AE" would be found in
    // the list too.
    bool isOfOne = currency.size() == 3 && kCurrenciesOfOneCountry.find(currency) != std::string_view::npos;
    std::string countries = Lookup(CurrencyCountryMap, currency, isOfOne ? currency.substr(0, 2) : systemCountry);
    if (countries.size() == 2) {
        return countries;
    }
    // An empty country would be found at position 0 of the list and returned as the answer.
    if (!systemCountry.empty() && countries.find(systemCountry) != std::string::npos) {
        return systemCountry;
    }
    if (currency == "EUR") {
        return Lookup(EuroLanguageCountryMap, language, "DE");
    }
    // The last "US" also serves "CHF" on a device set to "DE", and an unknown currency on a device
    // without a country.
    return currency == "USD" ? Lookup(USDLanguageCountryMap, language, "US") : "US";
}

// The first call fixes the country for the life of the component. If the currency code is still
// empty then, the device's country is kept, or "US" without one. CountryOf never returns an empty
// text for these inputs, so the work is done once.
const std::string& StoreRevenue::CountryCode() {
    if (m_sCountryCode.empty()) {
        m_sCountryCode = CountryOf(CorvexStore::Get()->CurrencyCode(), DeviceFacts::GetSystemCountry(),
                                   ToUpper(Localisation::GetSystemLanguageString().substr(0, 2)));
        CorvexCore::Log("CorvexStore: store country code determined to be: " + m_sCountryCode);
    }
    return m_sCountryCode;
}

float StoreRevenue::SalesTaxRateOf(const std::string& country) {
    return GoogleCountryTaxRate.contains(country) ? static_cast<float>(GoogleCountryTaxRate.at(country)) / 100 : 0;
}

// The price includes the tax, so it is divided out, not subtracted: "4.99" in DE is 4.99 / 1.19 =
// 4.193, times 0.7 = 2.935, which gives "2.94".
std::optional<std::string> StoreRevenue::NetRevenueOf(std::string price, const std::string& country) {
    std::optional<float> gross = ReadPrice(std::move(price));
    return gross ? std::optional(InCents(*gross / (1 + SalesTaxRateOf(country)) * kMakersShare)) : std::nullopt;
}

std::optional<std::string> StoreRevenue::CalculateIAPNetRevenueInCurrency(const std::string& price,
                                                                          const std::string& target) {
    // Converts the net amount after it was rounded: "2.94" at a rate of 1.1 is 3.234, so "3.23". A
    // stored rate of 0 or below counts as none.
    std::optional<std::string> net = m_supportCurrencyConversion ? CalculateIAPNetRevenue(price) : std::nullopt;
    float rate = ExchangeRate(target);
    return net && rate > 0 ? std::optional(InCents(rate * Parse<float>(*net).value())) : std::nullopt;
}

float StoreRevenue::ExchangeRate(const std::string& target) {
    return Parse<float>(CorvexPlayerPrefs::GetString(RateKey(target), "")).value_or(-1);
}

void StoreRevenue::SetExchangeRate(const std::string& target, float rate) {
    CorvexPlayerPrefs::SetString(RateKey(target), Format("{0}", rate));
    CorvexPlayerPrefs::SetInt(RateKey(target) + "Date", Today());
}

// If no day was stored, the count runs from day 0, the start of 1970, so the rate passes for long
// out of date.
int StoreRevenue::DaysSinceLastExchangeRate(const std::string& target) {
    return Today() - CorvexPlayerPrefs::GetInt(RateKey(target) + "Date", 0);
}

void StoreRevenue::Awake_Tax() {
    CorvexStore::Get()->StoreSetup.Add(this, &StoreRevenue::TaxStoreSetup);
}

void StoreRevenue::OnDestroy_Tax() {
    CorvexStore::Get()->StoreSetup.Remove(this);
}

void StoreRevenue::TaxStoreSetup() {
    CorvexAnalytics::Get()->ABTestDataReceived.Add(this, &StoreRevenue::GetExchangeRates);
    if (m_supportCurrencyConversion && (DaysSinceLastExchangeRate("USD") > 0 || DaysSinceLastExchangeRate("GBP") > 0)) {
        GetExchangeRates();
    }
}

void StoreRevenue::GetExchangeRates() {
    StartRoutine(TaxRequestExchangeRates(CorvexStore::Get()->CurrencyCode()));
}

void StoreRevenue::TaxReadApplePricingMatrix(std::string_view matrix) {
    if (!matrix.empty()) {
        m_prices.Read(matrix, CountryCode());
        TaxLog("{0} prices for {1}", m_prices.Proceeds().size(), CountryCode());
    }
}

// The currency is taken by value because the routine goes on after its caller has returned.
Routine StoreRevenue::TaxRequestExchangeRates(std::string currency) {
    std::unique_ptr<HttpExchange> exchange = HttpClient::Shared()->Send(
        {.url = m_exchangeRateService + Format("latest?base={0}&symbols={1}", currency, "USD,GBP")});
    AWAIT(Until([&] { return exchange->IsDone(); }));
    Json answer = Json::parse(exchange->Response().body, nullptr, false);
    // Text that isn't JSON gives a discarded value instead of an exception, and is_object() is
    // false for it. That test must come before answer["rates"], which throws on an array or a
    // number.
    if (exchange->Response().status >= 400 || !answer.is_object() || !answer["rates"].is_object()) {
        co_return;
    }
    for (const char* target : kTargets) {
        // A target that is absent or unusable keeps its old rate and old day, so it still counts
        // as out of date.
        if (const Json& rate = answer["rates"][target]; rate.is_number() && rate.get<float>() >= 0) {
            SetExchangeRate(target, rate.get<float>());
        }
    }
}

}  // namespace gridlane
