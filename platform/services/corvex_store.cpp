/*
 * Leaves the catalogue and the purchases to an exchangeable strategy and adds bundles of local
 * currencies on top. OnCreated installs the platform's strategy, so that the forwarding methods
 * have something to call. When PurchaseComplete is raised, BundlePurchaseComplete looks up the
 * product's game item among the bundles and pays out its currencies.
 */
#include "platform/services/corvex_store.h"

#include "engine/core/format.h"
#include "platform/services/corvex_currency.h"
#include "platform/store/platform_iap_strategy.h"
#include "platform/store/store_revenue.h"

namespace gridlane {

DESCRIBED(CorvexStore)

void CorvexStore::OnCreated() {
    SetStrategy(std::make_shared<PlatformIAPStrategy>());
    PurchaseComplete.Add(this, &CorvexStore::BundlePurchaseComplete);
    Owner().AddComponent<StoreRevenue>();
}

void CorvexStore::SetStrategy(std::shared_ptr<IStoreStrategy> strategy) {
    // Stored before Init, so that whatever Init calls on the store already reaches the new
    // strategy.
    m_storeStrategy = std::move(strategy);
    m_storeStrategy->Init({this, VerboseLogging});
}

bool CorvexStore::AddProduct(const std::string& productId, int quantity, bool isConsumable) {
    return AddProduct(std::make_shared<Product>(Product{productId, quantity, "", isConsumable}));
}

void CorvexStore::RequestProductList(bool force) {
    // A list that is there or awaited stops the request even with force, which is merely handed on
    // to the strategy.
    if (!m_storeStrategy->WaitingForProductList() && !m_storeStrategy->HasProductList()) {
        m_storeStrategy->RequestProducts(force);
    }
}

bool CorvexStore::IsProductAvailableInStore(const std::string& productId) const {
    auto product = GetProduct(productId);
    return product && product->m_available == Product::Availability::k_eAvailable;
}

int CorvexStore::GetProductQuantity(const std::string& productId, int defaultQuantity) const {
    auto product = GetProduct(productId);
    // The default stands in for an unknown product only; a known one with quantity 0 gives 0.
    return product ? product->m_nQuantity : defaultQuantity;
}

void CorvexStore::TransactionComplete(const std::string& productId, const std::string& transactionId,
                                      const std::string& data, const std::string& signature, bool isActualSale,
                                      bool hasSucceeded, DateTime paidAt) {
    m_storeStrategy->ProductPurchased(productId);
    // The receipt carries the data twice: as text and as a sequence of its bytes.
    PurchaseReceiptReceived.Raise(
        {productId, transactionId, data, {data.begin(), data.end()}, signature, hasSucceeded, isActualSale, paidAt});
}

CorvexStore::Bundle* CorvexStore::GetBundle(const std::string& name) {
    auto at = m_bundles.find(name);
    // The pointer leads into the map itself, so changes through it stick. Adding further bundles
    // doesn't invalidate it, as a std::map doesn't move its entries.
    return at == m_bundles.end() ? nullptr : &at->second;
}

bool CorvexStore::AddBundleCurrency(const std::string& bundleName, const std::string& currency, int quantity) {
    Bundle* bundle = GetBundle(bundleName);
    if (bundle) {
        // Entries aren't merged: adding 5 and then 10 of one currency leaves two entries, and a
        // purchase grants both.
        bundle->m_currencyAmounts.push_back({currency, quantity});
    }
    return bundle != nullptr;
}

bool CorvexStore::SetBundleCurrencyQuantity(const std::string& bundleName, const std::string& currency, int quantity) {
    if (Bundle* bundle = GetBundle(bundleName)) {
        for (auto& amount : bundle->m_currencyAmounts) {
            if (amount.m_sName == currency) {
                // Changes the first entry of that name. A currency that the bundle lacks isn't
                // added but gives false.
                amount.m_nQuantity = quantity;
                return true;
            }
        }
    }
    return false;
}

void CorvexStore::BundlePurchaseComplete(std::string productId, bool /*isActualSale*/) {
    auto product = GetProduct(productId);
    const Bundle* bundle = product && !product->m_sGameItem.empty() ? GetBundle(product->m_sGameItem) : nullptr;
    if (!bundle) {
        return;
    }
    for (const auto& [name, quantity] : bundle->m_currencyAmounts) {
        // Set anew before each addition, as the text names the currency and amount: 100 of "gold"
        // gives "Bundle_gold_100".
        CorvexCurrency::Get()->SetCurrencyGiveContext(Format("Bundle_{0}_{1}", name, quantity), 1);
        CorvexCurrency::Get()->CurrencyAddToBalance(name, quantity, true);
    }
}

}  // namespace gridlane
