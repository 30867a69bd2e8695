// The game's access to the platform's shop: what is sold for real money, and how each purchase ends.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/signal.h"
#include "platform/corvex_singleton.h"
#include "platform/store/store_product.h"
#include "platform/store/store_strategy.h"

namespace gridlane {

/// A purchase that has started ends with one of PurchaseComplete, PurchaseHasFailed, PurchaseIsCancelled and
/// PurchaseDeferred. A deferred one completes once it is paid, also in a later run.
class CorvexStore : public CorvexSingleton<CorvexStore> {
    DESCRIBE(CorvexStore, CorvexSingleton<CorvexStore>, VerboseLogging)
public:
    using Product = StoreProduct;
    using Receipt = StoreReceipt;

    struct CurrencyAmount {
        std::string m_sName{};
        int m_nQuantity = 0;
    };

    /// Local currencies that a product grants together.
    struct Bundle {
        std::string m_sName{};
        std::vector<CurrencyAmount> m_currencyAmounts{};
    };

    static constexpr const char* ReferenceCurrencyCode = "USD";
    bool VerboseLogging = false;

    Signal<std::string> ProductSetup;
    Signal<> StoreSetup;
    Signal<> StoreSetupFailed;
    Signal<std::string> PurchaseStart;
    Signal<Receipt> PurchaseReceiptReceived;
    Signal<std::string, bool> PurchaseComplete;  // the product, and whether it is an actual sale
    Signal<> PurchaseHasFailed;
    Signal<> PurchaseIsCancelled;
    Signal<std::string> PurchaseDeferred;
    Signal<> RestoreStarted;
    Signal<> RestoreFailed;
    Signal<> RestoreFinished;

    /// Replaces the platform's shop by another one. Products that were added before aren't in its catalogue.
    void SetStrategy(std::shared_ptr<IStoreStrategy> strategy);
    bool IsStoreSetup() const { return m_storeStrategy->HasProductList(); }
    std::string CurrencyCode() const { return m_storeStrategy->CurrencyCode(); }

    // ---- The catalogue

    /// Adds a product. Returns false when there is one with that identifier already, which stays.
    bool AddProduct(const std::shared_ptr<Product>& product) { return m_storeStrategy->AddProduct(product); }
    bool AddProduct(const std::string& productId, int quantity, bool isConsumable);
    /// The product, or null.
    std::shared_ptr<Product> GetProduct(const std::string& productId) const {
        return m_storeStrategy->GetProduct(productId);
    }
    const StoreProducts& GetProductList() const { return m_storeStrategy->GetProductList(); }
    bool RemoveProduct(const std::string& productId) { return m_storeStrategy->RemoveProduct(productId); }
    void RemoveAllProducts() { m_storeStrategy->RemoveAllProducts(); }
    /// Asks the shop for its products and prices. Does nothing when the list is there already or awaited.
    void RequestProductList(bool force);
    bool IsProductAvailableInStore(const std::string& productId) const;
    int GetProductQuantity(const std::string& productId, int defaultQuantity) const;

    // ---- Purchases

    void SetAccount(const std::string& account) { m_storeStrategy->SetAccount(account); }
    bool IsPurchaseActualSale(const std::string& productId) const {
        return m_storeStrategy->IsPurchaseActualSale(productId);
    }
    bool StartPurchaseStoreProduct(const std::string& productId) { return m_storeStrategy->StartPurchase(productId); }
    /// The products that the player has bought and hasn't got yet, one for each sale. Some are paid later.
    std::vector<std::string> UnfinishedPurchases() const { return m_storeStrategy->UnfinishedPurchases(); }
    void RestorePurchases() { m_storeStrategy->RestorePurchases(); }
    void FinishPendingTransactions() { m_storeStrategy->FinishPendingTransactions(); }
    /// Tells the shop that the player has got what they paid for. Until then the sale is delivered again at each start.
    void ConfirmTransaction(const std::string& transactionId) { m_storeStrategy->ConfirmTransaction(transactionId); }
    /// Only the strategies call this.
    void TransactionComplete(const std::string& productId, const std::string& transactionId, const std::string& data,
                             const std::string& signature, bool isActualSale, bool hasSucceeded, DateTime paidAt);

    // ---- Bundles. False when the name is taken, or isn't known.

    bool AddBundle(const Bundle& bundle) { return m_bundles.try_emplace(bundle.m_sName, bundle).second; }
    bool AddBundle(const std::string& name) { return AddBundle(Bundle{name}); }
    Bundle* GetBundle(const std::string& name);
    bool AddBundleCurrency(const std::string& bundleName, const std::string& currency, int quantity);
    bool SetBundleCurrencyQuantity(const std::string& bundleName, const std::string& currency, int quantity);

protected:
    void OnCreated() override;

private:
    void BundlePurchaseComplete(std::string productId, bool isActualSale);

    std::shared_ptr<IStoreStrategy> m_storeStrategy;
    std::map<std::string, Bundle> m_bundles;
};

}  // namespace gridlane
