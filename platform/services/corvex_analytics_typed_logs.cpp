// Events for which some services have a form of their own. Each function lists what each service gets.
#include "platform/analytics/dispatch.h"
#include "platform/analytics/parameter_forms.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

// The product analytics and the crash line share one set of parameters, so a parameter added to it
// reaches both.
void CorvexAnalytics::LogPurchaseItem(const std::string& item, const std::string& currency, int cost, int quantity,
                                      EAnalyticsProvider providers) {
    Dispatch to(providers);
    AnalyticsPayload parameters{{"Item", item}, {"Currency", currency}, {"Cost", cost}, {"Quantity", quantity}};
    to.ProductEvent("PurchaseItem", ToJson(parameters));
    if (WebAnalytics* web = to.Web()) {
        // This call carries one text and one number, so currency and quantity don't reach the web
        // analytics.
        web->GALogEvent("PurchaseItem", item, cost);
    }
    to.Breadcrumb("PurchaseItem." + item);
    to.CrashLine("LogPurchaseItem", parameters);
}

// Reports both sides of the trade, what was paid and what was received. The web analytics get only
// the received side.
void CorvexAnalytics::LogBuyIn(const std::string& paymentProvider, const std::string& rewardCurrency, int rewardAmount,
                               double localCost, const std::string& localCurrency, EAnalyticsProvider providers) {
    Dispatch to(providers);
    AnalyticsPayload parameters{{"PaymentProvider", paymentProvider},
                                {"RewardCurrency", rewardCurrency},
                                {"RewardAmount", rewardAmount},
                                {"LocalCost", localCost},
                                {"LocalCurrency", localCurrency}};
    to.ProductEvent("BuyIn", ToJson(parameters));
    if (WebAnalytics* web = to.Web()) {
        web->GALogEvent("BuyIn", rewardCurrency, rewardAmount);
    }
    // Paying 4.99 in EUR for 500 Gems reads "BuyIn.PaidEUR4.99ForGems500".
    to.Breadcrumb(Format("BuyIn.Paid{0}{1}For{2}{3}", localCurrency, localCost, rewardCurrency, rewardAmount));
    to.CrashLine("LogBuyIn", parameters);
}

// Unlike the report of a store purchase, this one carries no product or receipt.
void CorvexAnalytics::LogRevenue(double revenue, const std::string& currencyCode, EAnalyticsProvider providers) {
    Dispatch to(providers);
    if (IProductAnalytics* product = to.Product()) {
        // Only the bare number is passed, and the currency code goes to the crash line alone.
        // Callers should keep to one currency if the sums are to be comparable.
        product->LogRevenue(revenue);
    }
    to.CrashLine("LogRevenue", {{"Revenue", revenue}, {"Currency", currencyCode}});
}

// CorvexCurrency calls this after a logged gain, with the reward type and bonus that were set
// beforehand. These two travel only in the shared parameters, so the web analytics, the breadcrumb
// and the app platform see just currency and amount.
void CorvexAnalytics::LogCurrencyGiven(const std::string& currency, int amount, const std::string& rewardType,
                                       float bonus, EAnalyticsProvider providers) {
    Dispatch to(providers);
    AnalyticsPayload parameters{
        {"GivenCurrency", currency}, {"Amount", amount}, {"RewardType", rewardType}, {"Bonus", bonus}};
    to.ProductEvent("CurrencyGiven", ToJson(parameters));
    if (WebAnalytics* web = to.Web()) {
        web->GALogEvent("CurrencyGiven", currency, amount);
    }
    // A gain of 50 Gems reads "CurrencyGiven.Gems50".
    to.Breadcrumb(Format("CurrencyGiven.{0}{1}", currency, amount));
    to.CrashLine("LogCurrencyGiven", parameters);
    to.AppPlatformEvent("earn_virtual_currency", {{"virtual_currency_name", currency}, {"value", amount}});
}

// Sends its main event through the general Log function instead of addressing the services one by
// one. The crash line and the app platform are still served here, the latter without item type and
// discount.
void CorvexAnalytics::LogCurrencySpent(const std::string& currency, int amount, const std::string& itemType,
                                       const std::string& item, float discount, EAnalyticsProvider providers) {
    Dispatch to(providers);
    AnalyticsPayload parameters{{"SpentCurrency", currency},
                                {"Amount", amount},
                                {"ItemType", itemType},
                                {"Item", item},
                                {"Discount", discount}};
    if (to.Providers() != EAnalyticsProvider::k_eNone) {  // none would mean the usual ones
        // The providers held by the Dispatch are handed on, not the argument, so that Log works
        // with the same set as the calls below.
        Log("CurrencySpent", parameters, to.Providers());
    }
    to.CrashLine("LogCurrencySpent", parameters);
    to.AppPlatformEvent("spend_virtual_currency",
                        {{"item_name", item}, {"virtual_currency_name", currency}, {"value", amount}});
}

// A balance is a state and not an event, so it goes only to the breadcrumbs and the crash line,
// where it helps to retrace what happened.
void CorvexAnalytics::LogCurrencyBalance(const std::string& currency, int balance, EAnalyticsProvider providers) {
    Dispatch to(providers);
    to.Breadcrumb(Format("CurrencyBalance.{0}{1}", currency, balance));
    to.CrashLine("LogCurrencyBalance", {{"Currency", currency}, {"Balance", balance}});
}

void CorvexAnalytics::LogTutorialComplete(EAnalyticsProvider providers) {
    Dispatch to(providers);
    // The event has no parameters, hence the empty object.
    to.AppPlatformEvent("tutorial_complete", Json::object());
    if (Attribution* attribution = to.Attribution()) {
        attribution->LogTutorialComplete();
    }
}

// Level 7 goes out as the number 7 in the shared parameters, as "LevelComplete.7" in the
// breadcrumb, and as the text "7" in level_name.
void CorvexAnalytics::LogLevelComplete(int level, EAnalyticsProvider providers) {
    Dispatch to(providers);
    AnalyticsPayload parameters{{"Level", level}};
    to.ProductEvent("LevelComplete", ToJson(parameters));
    to.Breadcrumb(Format("LevelComplete.{0}", level));
    to.CrashLine("LogLevelComplete", parameters);
    // Success is fixed because this function reports completed levels only.
    to.AppPlatformEvent("level_end", {{"level_name", std::to_string(level)}, {"success", "true"}});
}

// The gender goes only to the breadcrumbs and the crash line; no user property is set here.
void CorvexAnalytics::LogGender(EAnalyticsGender gender, EAnalyticsProvider providers) {
    Dispatch to(providers);
    to.Breadcrumb("UserGender." + ToText(gender));
    to.CrashLine("LogGender", {{"Gender", gender}});
}

void CorvexAnalytics::LogScreen(const std::string& screenName, EAnalyticsProvider providers) {
    // Without a name there is nothing to report, so this returns before a Dispatch is made.
    if (screenName.empty()) {
        return;
    }
    Dispatch to(providers);
    if (WebAnalytics* web = to.Web()) {
        web->GALogScreen(screenName);
    }
    to.CrashLine("LogScreen", {{"Screen", screenName}});
}

}  // namespace gridlane
