/*
 * Connects LocalBilling to the store: it turns the service's signals into those of m_storeParent.
 * Init must come first, as it creates m_billing, which the other calls use. RequestProducts
 * initialises the service, and OnInitialized then describes the products and reports the store as
 * set up. A purchase comes back through OnProcessPurchase, at once or in a later session, and is
 * given to Complete; the service keeps it until ConfirmTransaction.
 */
#include "platform/store/platform_iap_strategy.h"

#include "foundation/text/letter_case.h"
#include "platform/corvex_core.h"
#include "platform/languages/localisation.h"
#include "platform/services/corvex_store.h"

namespace gridlane {

void PlatformIAPStrategy::Init(const StoreConfiguration& configuration) {
    IStoreStrategy::Init(configuration);
    m_billing = &m_storeParent->Owner().AddComponent<LocalBilling>();
    m_billing->Initialized.Add(this, &PlatformIAPStrategy::OnInitialized);
    m_billing->InitializeFailed.Add(this, &PlatformIAPStrategy::OnInitializeFailed);
    m_billing->Delivered.Add(this, &PlatformIAPStrategy::OnProcessPurchase);
    m_billing->Deferred.Add(this, &PlatformIAPStrategy::OnPurchaseDeferred);
    m_billing->Refused.Add(this, &PlatformIAPStrategy::OnPurchaseFailed);
}

std::string PlatformIAPStrategy::CurrencyCode() {
    // Takes the first code that isn't empty and keeps it from then on. While no product has been
    // described yet it stays empty, and the next call looks again.
    for (const auto& [id, product] : m_storeProducts) {
        if (m_sCurrencyCode.empty()) {
            m_sCurrencyCode = product->m_sCurrencyCode;
        }
    }
    return m_sCurrencyCode;
}

void PlatformIAPStrategy::RequestProducts(bool force) {
    if (force) {
        m_productList = ProductList::Missing;
    }
    m_billing->Initialize();
}

void PlatformIAPStrategy::FinishPendingTransactions() {
    IStoreStrategy::FinishPendingTransactions();
    if (!m_storeProducts.empty()) {
        // Initialising the service again makes it forget what it has delivered, so sales that are
        // still unfinished come once more.
        RequestProducts(false);
    }
}

void PlatformIAPStrategy::RemoveAllProducts() {
    IStoreStrategy::RemoveAllProducts();
    m_productList = ProductList::Missing;
}

void PlatformIAPStrategy::OnInitialized() {
    m_isInitialized = true;
    // A copy, because Describe raises ProductSetup and a listener may change the products.
    for (const auto& [id, product] : StoreProducts(m_storeProducts)) {
        Describe(*product);
    }
    m_storeParent->StoreSetup.Raise();
    m_productList = ProductList::Here;
}

void PlatformIAPStrategy::OnInitializeFailed(std::string reason) {
    CorvexCore::LogError("CorvexStore[PlatformIAP]: Initialize Failed error = " + reason);
    CorvexCore::Log("CorvexStore: ProductListRequestFailed");
    m_storeParent->StoreSetupFailed.Raise();
    m_productList = ProductList::Missing;
}

void PlatformIAPStrategy::Describe(StoreProduct& product) {
    const std::string& id = product.m_sProductIdentifier;
    std::string price = m_billing->FormattedPrice(id);
    if (price.empty()) {
        product.m_available = StoreProduct::Availability::k_eUnavailable;
        return;
    }
    product.m_available = StoreProduct::Availability::k_eAvailable;
    // The key is made from the game item: "coins" gives BILLING_PRODUCT_COINS, with the quantity
    // as its argument. Title and description share the text.
    product.m_sTitle = product.m_sDescription =
        Localisation::LocaliseFormat("BILLING_PRODUCT_" + ToUpper(product.m_sGameItem), product.m_nQuantity);
    // This is the price as the list has it, without a sign. at() can't throw here, since
    // FormattedPrice is empty for an id that the list lacks, and that case has returned above.
    product.m_sPrice = m_billing->Settings().prices.at(id);
    product.m_sCurrencyCode = m_billing->Settings().currencyCode;
    product.m_sCurrencySymbol = CurrencySymbolOf(price, product.m_sCurrencyCode);
    product.m_sFormattedPrice = price;
    m_storeParent->ProductSetup.Raise(id);
}

std::string PlatformIAPStrategy::CurrencySymbolOf(const std::string& formattedPrice, const std::string& currencyCode) {
    constexpr const char* kDigits = "0123456789";
    // "$4.99" gives "$". "4.99 €" starts with a digit, so what follows the last digit is taken,
    // with its space. "4.99" leaves nothing, and a text without digits has no place to look, so
    // both give the currency code.
    size_t first = formattedPrice.find_first_of(kDigits);
    if (first == std::string::npos) {
        return currencyCode;
    }
    std::string symbol =
        first > 0 ? formattedPrice.substr(0, first) : formattedPrice.substr(formattedPrice.find_last_of(kDigits) + 1);
    return symbol.empty() ? currencyCode : symbol;
}

bool PlatformIAPStrategy::StartPurchase(const std::string& productId) {
    m_isRestoringPurchases = false;
    auto product = GetProduct(productId);
    if (!product) {
        CorvexCore::LogError("Product  isn't available in the store. Call AddProduct to add it.");
    }
    // Before the service has been initialised, a known product is refused too, and no signal is
    // raised for it.
    if (!product || !m_isInitialized) {
        return false;
    }
    CorvexCore::Log("CorvexStore: Start purchase of product: " + productId);
    m_billing->InitiatePurchase(productId, product->m_sTitle);
    m_storeParent->PurchaseStart.Raise(productId);
    return true;
}

void PlatformIAPStrategy::OnProcessPurchase(BillingSale sale) {
    // The server's time of the payment goes along, because a sale may be delivered long after it
    // was paid.
    Complete(sale.product, sale.transaction, sale.Receipt(), sale.paidAtOnServer);
}

void PlatformIAPStrategy::OnPurchaseDeferred(std::string productId) {
    m_storeParent->PurchaseDeferred.Raise(productId);
}

void PlatformIAPStrategy::OnPurchaseFailed(BillingAnswer reason) {
    // Only Cancel counts as the player's own choice; any other reason is reported as a failure.
    bool isCancelled = reason == BillingAnswer::Cancel;
    CorvexCore::Log("CorvexStore[PlatformIAP]: Purchase Failed error = " + ToText(reason));
    CorvexCore::Log((isCancelled ? "CorvexStore: PurchaseCancelled: " : "CorvexStore: PurchaseFailed: ") +
                    ToText(reason));
    (isCancelled ? m_storeParent->PurchaseIsCancelled : m_storeParent->PurchaseHasFailed).Raise();
}

void PlatformIAPStrategy::RestoreTransactionsFinished() {
    CorvexCore::Log("CorvexStore: RestoreTransactionsFinished");
    m_isRestoringPurchases = false;
    m_storeParent->RestoreFinished.Raise();
}

void PlatformIAPStrategy::RestoreTransactionsFailed(const std::string& error) {
    CorvexCore::Log("CorvexStore: RestoreTransactionsFailed: " + error);
    m_isRestoringPurchases = false;
    m_storeParent->RestoreFailed.Raise();
}

}  // namespace gridlane
