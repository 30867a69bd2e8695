/*
 * Keeps the catalogue by product identifier, and decides for each completed purchase whether it is
 * a new sale before telling the parent.
 */
#include "platform/store/store_strategy.h"

#include "platform/services/corvex_store.h"

namespace gridlane {

void IStoreStrategy::FinishPendingTransactions() {
    if (!m_storeProducts.empty()) {
        m_productList = ProductList::Awaited;
    }
}

bool IStoreStrategy::AddProduct(const std::shared_ptr<StoreProduct>& product) {
    return m_storeProducts.try_emplace(product->m_sProductIdentifier, product).second;
}

std::shared_ptr<StoreProduct> IStoreStrategy::GetProduct(const std::string& productId) const {
    auto at = m_storeProducts.find(productId);
    return at == m_storeProducts.end() ? nullptr : at->second;
}

void IStoreStrategy::ProductPurchased(const std::string& productId) {
    if (auto product = GetProduct(productId)) {
        product->m_bHasBeenPurchased = true;
    }
}

// A consumable counts as a sale even during a restore; other products only outside one and while
// not marked as purchased. An unknown identifier gives false.
bool IStoreStrategy::IsPurchaseActualSale(const std::string& productId) const {
    auto product = GetProduct(productId);
    return product && (product->m_bIsConsumable || (!m_isRestoringPurchases && !product->m_bHasBeenPurchased));
}

void IStoreStrategy::Complete(const std::string& productId, const std::string& transactionId, const std::string& data,
                              DateTime paidAt) {
    // Settled once, before the parent is told: if a handler marked the product as purchased,
    // asking again could give false for a first sale.
    bool isSale = IsPurchaseActualSale(productId);
    m_storeParent->TransactionComplete(productId, transactionId, data, "", isSale, true, paidAt);
    m_storeParent->PurchaseComplete.Raise(productId, isSale);
}

}  // namespace gridlane
