// The back end of the store: one for each kind of shop.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/store/store_product.h"

namespace gridlane {

class CorvexStore;

struct StoreConfiguration {
    CorvexStore* Parent = nullptr;  // the strategy raises its events; it owns the strategy
    bool VerboseLogging = false;
};

/// The base of all shops. It keeps the catalogue, which works the same for all of them.
class IStoreStrategy : public Object {
public:
    virtual void Init(const StoreConfiguration& configuration) {
        m_storeParent = configuration.Parent;
        m_verboseLogging = configuration.VerboseLogging;
    }
    virtual void Destroy() {}
    bool WaitingForProductList() const { return m_productList == ProductList::Awaited; }
    bool HasProductList() const { return m_productList == ProductList::Here; }
    virtual std::string CurrencyCode() { return m_sCurrencyCode; }
    virtual void RequestProducts(bool force) = 0;
    /// Starts a purchase; returns false when that isn't possible.
    virtual bool StartPurchase(const std::string& productId) = 0;
    virtual void RestorePurchases() = 0;
    /// Asks the shop to deliver again the sales that aren't confirmed.
    virtual void FinishPendingTransactions();
    /// The products that the player has bought and hasn't got yet, one for each sale.
    virtual std::vector<std::string> UnfinishedPurchases() const { return {}; }
    /// Sets the player's account; a sale belongs to the account that made it.
    virtual void SetAccount(const std::string& /*account*/) {}
    /// Call it when the player has got what they paid for: the shop may forget the sale.
    virtual void ConfirmTransaction(const std::string& /*transactionId*/) {}

    /// Adds a product. Returns false when there is one with that identifier already, which stays.
    virtual bool AddProduct(const std::shared_ptr<StoreProduct>& product);
    std::shared_ptr<StoreProduct> GetProduct(const std::string& productId) const;
    const StoreProducts& GetProductList() const { return m_storeProducts; }
    bool RemoveProduct(const std::string& productId) { return m_storeProducts.erase(productId) > 0; }
    virtual void RemoveAllProducts() { m_storeProducts.clear(); }
    void ProductPurchased(const std::string& productId);
    /// Whether a purchase is a new sale; false for something that the player owned already.
    bool IsPurchaseActualSale(const std::string& productId) const;

protected:
    enum class ProductList : uint8_t { Missing, Awaited, Here };

    /// Ends a successful purchase: raises the signal with the receipt, then PurchaseComplete. Not every shop tells when
    /// it was paid.
    void Complete(const std::string& productId, const std::string& transactionId, const std::string& data,
                  DateTime paidAt = {});

    CorvexStore* m_storeParent = nullptr;
    ProductList m_productList = ProductList::Missing;
    bool m_isRestoringPurchases = false;
    bool m_verboseLogging = false;
    std::string m_sCurrencyCode;
    StoreProducts m_storeProducts;
};

}  // namespace gridlane
