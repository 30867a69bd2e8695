/*
 * Plays a store without asking one: each request raises its signals on m_storeParent, and the
 * results follow through After, a few seconds later at most. The steps capture `this`, so After
 * wraps them in WhileAlive.
 */
#include "platform/store/editor_store_strategy.h"

#include "engine/core/while_alive.h"
#include "engine/program/random.h"
#include "engine/scene/call_later.h"
#include "platform/services/corvex_store.h"

namespace gridlane {

void EditorStoreStrategy::After(int seconds, std::function<void()> step) {
    CallLater(*m_storeParent, seconds, WhileAlive(this, std::move(step)));
}

bool EditorStoreStrategy::AddProduct(const std::shared_ptr<StoreProduct>& product) {
    bool isNew = IStoreStrategy::AddProduct(product);
    if (isNew) {
        m_storeParent->ProductSetup.Raise(product->m_sProductIdentifier);
    }
    return isNew;
}

void EditorStoreStrategy::RequestProducts(bool /*force*/) {
    WaitingForProductList = true;
    After(Random::Range(1, 3), [this] {
        for (const auto& [id, product] : m_storeProducts) {
            product->m_available = StoreProduct::Availability::k_eAvailable;
        }
        WaitingForProductList = false;
        HasProductList = true;
        m_storeParent->StoreSetup.Raise();
    });
}

bool EditorStoreStrategy::StartPurchase(const std::string& productId) {
    m_storeParent->PurchaseStart.Raise(productId);
    // The id is captured by value, as the caller's string may be gone by then. The product is
    // looked up when the step runs, so an unknown id fails here although StartPurchase has
    // returned true.
    After(Random::Range(0, 2), [this, productId] {
        if (GetProduct(productId)) {
            ProductPurchased(productId);
            m_storeParent->PurchaseComplete.Raise(productId, true);
        } else {
            m_storeParent->PurchaseHasFailed.Raise();
        }
    });
    return true;
}

void EditorStoreStrategy::RestorePurchases() {
    m_storeParent->RestoreStarted.Raise();
    After(1, [this] {
        // Loops over a copy, so a listener may add or remove products meanwhile.
        for (const auto& [id, product] : StoreProducts(m_storeProducts)) {
            if (!product->m_bIsConsumable) {
                m_storeParent->PurchaseComplete.Raise(id, false);
            }
        }
    });
}

}  // namespace gridlane
