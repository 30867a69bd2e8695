/*
 * Imitates a store with delayed calls: a request is logged or announced at once, and its outcome
 * follows from a timer on the store parent. Signals are raised on that parent too, so listeners
 * need not know this class. Buying looks the product up among those added before, and restoring
 * goes through the same products.
 */
#include "spare/platform/editor_store_strategy.h"

#include "engine/core/log.h"
#include "engine/core/while_alive.h"
#include "engine/program/random.h"
#include "engine/scene/call_later.h"
#include "platform/services/corvex_store.h"

namespace gridlane {

void EditorStoreStrategy::After(int seconds, std::function<void()> step) {
    // The steps capture a plain this pointer, hence the WhileAlive around them.
    CallLater(*m_storeParent, seconds, WhileAlive(this, std::move(step)));
}

void EditorStoreStrategy::Log(const std::string& message) const {
    if (m_verboseLogging) {
        engine::Log::Info("CorvexStore[Editor] " + message);
    }
}

bool EditorStoreStrategy::AddProduct(const std::shared_ptr<StoreProduct>& product) {
    Log("Attempting to add product " + product->m_sProductIdentifier);
    bool isNew = IStoreStrategy::AddProduct(product);
    // A product that the base class doesn't take as new raises no signal.
    if (isNew) {
        m_storeParent->ProductSetup.Raise(product->m_sProductIdentifier);
    }
    return isNew;
}

void EditorStoreStrategy::RequestProducts(bool /*force*/) {
    Log("Requesting products");
    m_productList = ProductList::Awaited;
    After(Random::Range(1, 3), [this] {
        for (const auto& [id, product] : m_storeProducts) {
            product->m_available = StoreProduct::Availability::k_eAvailable;
        }
        // Set before the signal, so that listeners already find the list marked as here.
        m_productList = ProductList::Here;
        m_storeParent->StoreSetup.Raise();
    });
}

bool EditorStoreStrategy::StartPurchase(const std::string& productId) {
    Log("Starting purchase for product " + productId);
    m_storeParent->PurchaseStart.Raise(productId);
    // The id is captured by value, because the caller's string may be gone when the step runs. The
    // product is looked up only then.
    After(Random::Range(0, 2), [this, productId] {
        if (GetProduct(productId)) {
            ProductPurchased(productId);
            m_storeParent->PurchaseComplete.Raise(productId, true);
        } else {
            Log("Purchase failed. Product " + productId + " doesn't exist.");
            m_storeParent->PurchaseHasFailed.Raise();
        }
    });
    // True says only that the purchase has begun; its outcome comes by signal.
    return true;
}

void EditorStoreStrategy::RestorePurchases() {
    m_storeParent->RestoreStarted.Raise();
    After(1, [this] {
        // Erasing from a copy leaves the consumable products in the store's own list.
        StoreProducts lasting = m_storeProducts;
        std::erase_if(lasting, [](const auto& entry) { return entry.second->m_bIsConsumable; });
        if (lasting.empty()) {
            Log("There aren't any non-consumable IAPs to restore.");
        }
        for (const auto& [id, product] : lasting) {
            Log("Restoring IAP " + id);
            // The flag is false for a restored product and true for one bought just now.
            m_storeParent->PurchaseComplete.Raise(id, false);
        }
    });
}

}  // namespace gridlane
