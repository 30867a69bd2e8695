// The back end of the store: one for each kind of shop.
#pragma once

#include <memory>
#include <string>

#include "platform/store/store_product.h"

namespace gridlane {

class CorvexStore;

struct StoreConfiguration {
    CorvexStore* Parent = nullptr;  // whose events the strategy raises; it owns the strategy
    bool VerboseLogging = false;
};

/// Keeps the catalogue, which is the same for all shops.
class IStoreStrategy : public Object {
public:
    bool WaitingForProductList = false;
    bool HasProductList = false;
    bool IsWaitingForPurchaseToComplete = false;
    bool IsRestoringPurchases = false;
    bool IsFinishingPendingTransactions = false;

    virtual void Init(const StoreConfiguration& configuration) {
        m_storeParent = configuration.Parent;
        m_verboseLogging = configuration.VerboseLogging;
    }
    virtual void Destroy() {}
    virtual std::string CurrencyCode() { return m_sCurrencyCode; }
    virtual void RequestProducts(bool force) = 0;
    /// False when it wasn't started.
    virtual bool StartPurchase(const std::string& productId) = 0;
    virtual void RestorePurchases() = 0;
    /// Asks the shop to deliver again what it still holds.
    virtual void FinishPendingTransactions();
    virtual void FinalisePendingPurchase(const std::string& /*productId*/) { IsWaitingForPurchaseToComplete = false; }
    /// Sales belong to the account that made them.
    virtual void SetAccount(const std::string& /*account*/) {}
    /// The player has what they paid for: the shop may forget the sale.
    virtual void ConfirmTransaction(const std::string& /*transactionId*/) {}

    /// False when there is one with that identifier already, which stays.
    virtual bool AddProduct(const std::shared_ptr<StoreProduct>& product);
    std::shared_ptr<StoreProduct> GetProduct(const std::string& productId) const;
    const StoreProducts& GetProductList() const { return m_storeProducts; }
    bool RemoveProduct(const std::string& productId) { return m_storeProducts.erase(productId) > 0; }
    virtual void RemoveAllProducts() { m_storeProducts.clear(); }
    void ProductPurchased(const std::string& productId);
    /// False for what the player owned already.
    bool IsPurchaseActualSale(const std::string& productId) const;

protected:
    /// Raises the receipt, then PurchaseComplete.
    void Complete(const std::string& productId, const std::string& transactionId, const std::string& data);

    CorvexStore* m_storeParent = nullptr;
    bool m_verboseLogging = false;
    std::string m_sCurrencyCode;
    StoreProducts m_storeProducts;
};

}  // namespace gridlane
