/*
 * Checks the shop for real money below the level of the store's screens: what a sale earns after
 * tax and commission, and how the store object behaves with different shops behind it. The
 * calculations are tested on bare objects, while the tests of the store start the game first and
 * then work on the running CorvexStore. These mostly count its signals, and change the billing
 * settings or put in another strategy before they ask for products. A sale can only follow once
 * the products have been requested and the store is set up.
 */
#include <gtest/gtest.h>

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "platform/services/corvex_analytics.h"
#include "platform/services/corvex_store.h"
#include "platform/store/platform_iap_strategy.h"
#include "platform/store/store_revenue.h"
#include "spare/platform/editor_store_strategy.h"
#include "spare/platform/fb_cloud_store_strategy.h"
#include "tests/support/journey_test.h"
#include "tests/support/one_answer.h"

namespace gridlane {

namespace {

TEST(StoreRevenue, FindsTheCountryAndWhatASaleEarnsThere) {
    // A currency that belongs to one country decides alone: GBP gives GB in spite of a French
    // system. The euro is shared, so the system's country counts if it fits, then the language,
    // and DE is the last resort. An unknown currency ends at US, and a missing one leaves it to
    // the system's country.
    const std::array<std::string, 4> cases[] = {
        {"GBP", "FR", "EN", "GB"}, {"EUR", "FR", "DE", "FR"}, {"EUR", "HR", "IT", "IT"}, {"EUR", "HR", "JA", "DE"},
        {"USD", "CA", "EN", "US"}, {"XYZ", "", "EN", "US"},   {"", "CA", "EN", "CA"}};
    for (const auto& [currency, systemCountry, language, country] : cases) {
        EXPECT_EQ(StoreRevenue::CountryOf(currency, systemCountry, language), country) << currency;
    }
    // 4.99 / 1.2 * 0.7 = 2.91, so the tax goes off before the share of 70 % is taken. The American
    // price has no tax in it: 1234.50 * 0.7 = 864.15, with the comma read as a separator of
    // thousands.
    EXPECT_EQ(StoreRevenue::NetRevenueOf("4.99", "GB"), "2.91");
    EXPECT_EQ(StoreRevenue::NetRevenueOf("1,234.50", "US"), "864.15");
    EXPECT_EQ(StoreRevenue::NetRevenueOf("", "US"), std::nullopt);
}

TEST_F(JourneyTest, ExchangeRatesAreFetchedOnceADayAndWithNewExperiments) {
    ReachHome();
    StoreRevenue& revenue = StoreRevenue::Get();
    // The field is reached by its name and set before Awake_Tax runs again, so that the rates
    // matter from the first signal on.
    revenue.Class().FindField("m_supportCurrencyConversion")->In<bool>(revenue) = true;
    revenue.Awake_Tax();
    auto web = std::make_shared<OneAnswer>();
    HttpClient::SetShared(web);
    // Puts new rates on the web, raises the signal and returns what 10 dollars earn in pounds. If
    // the signal led to no fetch, the result still follows the older rates.
    auto earnedAfter = [&](Signal<>& news, const char* rates) {
        web->answer = {.status = 200, .body = fmt::format(R"({{"rates": {}}})", rates)};
        news.Raise();
        Wait(1s);
        return revenue.CalculateIAPNetRevenueInCurrency("10", "GBP");
    };
    Signal<>& setUp = CorvexStore::Get()->StoreSetup;
    // A rate that isn't a number gives no result, and it doesn't use up the day's fetch: the next
    // signal brings 10 * 0.7 * 0.5 = 3.50.
    EXPECT_EQ(earnedAfter(setUp, R"({"USD": 1, "GBP": "much"})"), std::nullopt);
    EXPECT_EQ(earnedAfter(setUp, R"({"USD": 1, "GBP": 0.5})"), "3.50");
    // The same day's rates are kept, although the web now says 2. Only the news of experiments
    // fetches again: 10 * 0.7 * 2 = 14.00.
    EXPECT_EQ(earnedAfter(setUp, R"({"USD": 1, "GBP": 2})"), "3.50");
    EXPECT_EQ(earnedAfter(CorvexAnalytics::Get()->ABTestDataReceived, R"({"USD": 1, "GBP": 2})"), "14.00");
}

TEST(PricingMatrix, TakesTheColumnsOfOneCountryAndItsTaxFromTheSixtiethPrice) {
    // The raw string needs its own delimiter, because the text contains a bracket followed by a
    // quotation mark, which would end a plain one.
    std::string text = R"~("Tier","Japan (JPY)","","Germany, EUR",""
"","Price","Proceeds","Price","Proceeds")~";
    for (int tier = 1; tier <= 60; ++tier) {
        // The second row reads "2","1,002","700","2.38","1.40", with a comma at its end.
        text += Format("\n\"{0}\",\"1,{0:000}\",\"700\",\"{1:0.00}\",\"{2:0.00}\",", tier, tier * 1.19, tier * 0.7);
    }
    PricingMatrix matrix;
    // Cutting at the last line break drops the row of tier 60. The proceeds are read all the same,
    // but the tax rate stays negative, which means unknown.
    matrix.Read(text.substr(0, text.rfind('\n')), "DE");
    EXPECT_EQ(matrix.Proceeds().at("2.38"), "1.40");
    EXPECT_LT(matrix.SalesTaxRate(), 0);
    matrix.Read(text, "DE");
    // Tier 60 costs 71.40 and yields 42.00, and 71.40 / (42.00 / 0.7) - 1 = 0.19.
    EXPECT_FLOAT_EQ(matrix.SalesTaxRate(), 0.19f);
    // A country that isn't in the table must also clear what the same matrix has read before.
    matrix.Read(text, "FR");
    EXPECT_TRUE(matrix.Proceeds().empty());
}

TEST_F(JourneyTest, AShopThatCannotBeReachedSellsNothingUntilItIsAskedAgain) {
    ReachHome();
    CorvexStore& store = *CorvexStore::Get();
    BillingSettings& billing = store.Owner().Find<LocalBilling>()->Settings();
    int failures = 0;
    store.StoreSetupFailed.Add(&store, [&] { ++failures; });
    billing.isAvailable = false;
    ExpectError("Initialize Failed error = PurchasingUnavailable");
    // This makes the store try to set itself up again, now that the shop is away.
    store.FinishPendingTransactions();
    WaitUntil("it has failed", [&] { return failures == 1; });
    EXPECT_FALSE(store.IsStoreSetup());
    billing.isAvailable = true;
    store.RequestProductList(false);
    WaitUntil("it is set up", [&] { return store.IsStoreSetup(); });
}

TEST_F(JourneyTest, TheBillingSettingAnswersInPlaceOfThePlayer) {
    Give(gifts::Gold(0));
    ReachHome();
    CorvexStore& store = *CorvexStore::Get();
    store.Owner().Find<LocalBilling>()->Settings().answer = BillingAnswer::Buy;
    store.StartPurchaseStoreProduct("gold_2");
    WaitUntil("the gold has come", [this] { return Figure("Gold") > 0; });
}

TEST(PlatformIAPStrategy, TakesTheSymbolFromThePrice) {
    // The symbol is what remains beside the number, with its space; a bare number falls back on
    // the currency's code.
    EXPECT_EQ(PlatformIAPStrategy::CurrencySymbolOf("R$4.99", "BRL"), "R$");
    EXPECT_EQ(PlatformIAPStrategy::CurrencySymbolOf("4,99 €", "EUR"), " €");
    EXPECT_EQ(PlatformIAPStrategy::CurrencySymbolOf("4.99", "USD"), "USD");
}

TEST_F(JourneyTest, TheEditorsShopSellsAndRestores) {
    ExpectError("could not be retrieved for IAP");  // this shop has none of the offers
    ReachHome();
    CorvexStore& store = *CorvexStore::Get();
    store.SetStrategy(std::make_shared<EditorStoreStrategy>());
    std::vector<bool> sales;
    store.PurchaseComplete.Add(&store, [&](std::string, bool isSale) { sales.push_back(isSale); });
    store.RestoreStarted.RemoveAll();
    store.AddProduct("livery", 1, false);
    store.RequestProductList(false);
    WaitUntil("it is set up", [&] { return store.IsStoreSetup(); });
    store.StartPurchaseStoreProduct("livery");
    Wait(2s);
    store.RestorePurchases();
    Wait(2s);
    // The sale is announced with true and the restored product with false, so listeners can tell
    // them apart.
    EXPECT_EQ(sales, (std::vector{true, false}));
}

// Keeps the callback of the latest request, and the test answers by calling it. Each request
// replaces the one before, so an answer has to be given before the next request.
struct ScriptedCloudShop : ICloudShop {
    void GetCatalog(Callback answered) override { waiting = answered; }
    void Buy(const std::string&, Callback answered) override { waiting = answered; }
    void GetPurchases(Callback answered) override { waiting = answered; }

    Callback waiting;
};

TEST_F(JourneyTest, TheCloudShopTakesACancelledErrorForCancelled) {
    ExpectError("could not be retrieved for IAP");  // this shop has none of the offers
    ReachHome();
    CorvexStore& store = *CorvexStore::Get();
    auto shop = std::make_shared<ScriptedCloudShop>();
    store.SetStrategy(std::make_shared<FBCloudStoreStrategy>(shop));
    int cancelled = 0;
    store.PurchaseIsCancelled.Add(&store, [&] { ++cancelled; });
    store.AddProduct("livery", 1, false);
    store.RequestProductList(false);
    shop->waiting({.catalog = {{"livery", "Livery", "", "€1.99", "EUR"}}});
    EXPECT_EQ(store.GetProduct("livery")->m_sPrice, "1.99");
    EXPECT_TRUE(store.StartPurchaseStoreProduct("livery"));
    // Both flags are set at once, and being cancelled has to win over the error.
    shop->waiting({.isCancelled = true, .isError = true});
    EXPECT_EQ(cancelled, 1);
}

}  // namespace

}  // namespace gridlane
