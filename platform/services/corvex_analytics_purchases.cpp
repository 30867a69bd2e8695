// Sales for real money. A receipt proves a payment and could be presented again: it is given only to the product
// analytics, which check it, and never to a log.
#include "foundation/text/parse.h"
#include "platform/analytics/dispatch.h"
#include "platform/services/corvex_store.h"

namespace gridlane {

namespace {

// The remote configuration can replace both parts, so the amount and its currency code travel
// together.
struct Price {
    double amount;
    std::string currencyCode;
};

/// The price of a product in one currency for all countries, so that sales can be added up. The remote configuration
/// may override it.
Price ReferencePrice(const StoreProduct& product) {
    // The attribute name is made from the product identifier, so a product called gems_small is
    // overridden through gems_small_RefPrice without touching the others.
    std::string remote = CorvexAnalytics::GetABTestAttributeString(product.m_sProductIdentifier + "_RefPrice", "");
    // Text that is no number counts as no override. The remote currency code is read only together
    // with a remote amount, so it can't end up beside the price from the store's product.
    if (std::optional<double> amount = Parse<double>(remote)) {
        return {*amount,
                CorvexAnalytics::GetABTestAttributeString("RefCurrencyCode", CorvexStore::ReferenceCurrencyCode)};
    }
    return {Parse<double>(product.m_sReferencePrice).value_or(0), CorvexStore::ReferenceCurrencyCode};
}

// Revenue is booked only for a validated receipt seen for the first time, while the IAP event goes
// out each time with both facts as flags. A repeated valid receipt thus gives an event with
// Duplicate "yes" and no revenue.
void TellProductAnalytics(IProductAnalytics& analytics, const StoreReceipt& receipt, const StoreProduct& product,
                          bool isDuplicate) {
    Price reference = ReferencePrice(product);
    if (receipt.m_bSuccessful && !isDuplicate) {
        analytics.LogRevenue(receipt.m_sProductID, 1, reference.amount, receipt.m_sData, receipt.m_sSignature);
    }
    analytics.LogEvent("IAP", {{"ProductId", receipt.m_sProductID},
                               {"Item", product.m_sGameItem},
                               {"Quantity", product.m_nQuantity},
                               {"Price", reference.amount},
                               {"CurrencyCode", reference.currencyCode},
                               {"Receipt", receipt.m_sData},
                               {"LocalCurrency", product.m_sCurrencyCode},
                               {"LocalPrice", Parse<double>(product.m_sPrice).value_or(0)},
                               {"USDPrice", reference.amount},
                               {"Duplicate", isDuplicate ? "yes" : "no"},
                               {"Validated", receipt.m_bSuccessful ? "yes" : "no"}});
}

}  // namespace

// Works in stages that grow stricter: the product analytics hear of actual purchases even if they
// failed, the crash line needs success as well, and the services after it also need a transaction
// not seen before.
void CorvexAnalytics::LogPurchaseAttempt(const StoreReceipt& receipt, EAnalyticsProvider providers) {
    if (!Exists() || !CorvexStore::Exists()) {
        return;
    }
    // The insertion doubles as the test: the first call with a transaction ID adds it and gives
    // false here, a second call finds it and gives true.
    bool isDuplicate = !Get()->m_reportedTransactions.insert(receipt.m_sTransactionID).second;
    const std::string& productId = receipt.m_sProductID;
    std::shared_ptr<StoreProduct> product = CorvexStore::Get()->GetProduct(productId);
    if (!product || receipt.m_sData.empty()) {
        return;
    }
    Dispatch to(providers);
    if (to.Product() && receipt.m_bActualPurchase) {
        TellProductAnalytics(*to.Product(), receipt, *product, isDuplicate);
    }
    // This comes before the success check, so failed attempts leave a breadcrumb too.
    to.Breadcrumb("IAP." + productId);
    if (!receipt.m_bActualPurchase || !receipt.m_bSuccessful) {
        return;
    }
    const std::string& item = product->m_sGameItem;
    const std::string& price = product->m_sPrice;
    const std::string& currency = product->m_sCurrencyCode;
    // The transaction ID stands under "Receipt" because the receipt data must not reach a log.
    to.CrashLine("LogPurchaseAttempt", {{"ProductId", productId},
                                        {"Item", item},
                                        {"Price", price},
                                        {"CurrencyCode", currency},
                                        {"Receipt", receipt.m_sTransactionID}});
    // The services below would count the same sale twice.
    if (isDuplicate) {
        return;
    }
    std::string quantity = std::to_string(product->m_nQuantity);
    // Reporting is on unless the remote configuration says otherwise.
    if (GetABTestAttributeBool("EnableFBRevenueReporting", true)) {
        to.SocialPurchase(Parse<float>(price).value_or(0), currency,
                          {{"ProductId", productId}, {"Item", item}, {"Quantity", quantity}});
    }
    if (Attribution* attribution = to.Attribution()) {
        attribution->LogPurchase(productId, currency, price);
    }
    to.AppPlatformEvent("purchase", {{"currency", currency},
                                     {"value", price},
                                     {"price", price},
                                     {"transaction_id", receipt.m_sTransactionID},
                                     {"item_id", productId},
                                     {"item_name", item},
                                     {"quantity", quantity}});
}

void CorvexAnalytics::LogProductList(const StoreProducts& products) {
    AnalyticsPayload list;
    for (const auto& [productId, product] : products) {
        // A product with quantity 100, item Gems and formatted price 4.99 reads "100 Gems for
        // 4.99". The entries must hold a product, as the pointer is used unchecked.
        list.Add(productId,
                 Format("{0} {1} for {2}", product->m_nQuantity, product->m_sGameItem, product->m_sFormattedPrice));
    }
    Dispatch(EAnalyticsProvider::k_eNone).CrashLine("LogProductList", list);
}

}  // namespace gridlane
