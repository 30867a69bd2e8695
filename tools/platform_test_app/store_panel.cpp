// A panel of the platform's test application: buys at the platform's shop, and logs all that this tells.
#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/ui/drop_down.h"
#include "platform/services/corvex_store.h"

namespace gridlane {

namespace {

class StoreTestPanel : public Component {
    DESCRIBE(StoreTestPanel, Component, m_productDropdown, m_products, MakePurchase, RestorePurchases)
protected:
    void OnFirstFrame() override {
        m_productDropdown->ClearOptions();
        for (const CorvexStore::Product& product : m_products) {
            CorvexStore::Get()->AddProduct(std::make_shared<CorvexStore::Product>(product));
            m_productDropdown->AddOptions({product.m_sProductIdentifier});
        }
        CorvexStore::Get()->RequestProductList(false);
    }

    void OnEnabled() override {
        CorvexStore& store = *CorvexStore::Create();
        m_listener.emplace();
        Tell(store.StoreSetup, "Store ready");
        Tell(store.ProductSetup, "Product id {0} ready.");
        Tell(store.PurchaseStart, "Purchase Start for product {0}");
        Tell(store.PurchaseComplete, "Purchase Complete for product {0} is sale {1}");
        Tell(store.PurchaseHasFailed, "Purchase Failed");
        Tell(store.PurchaseIsCancelled, "Purchased Cancelled");
        Tell(store.RestoreStarted, "Restore started");
        store.RestoreFailed.Add(&*m_listener, [] { Log::Error("Restore failed"); });
        // There is no server here that grants the purchase, and until it is confirmed the product can't be bought
        // again.
        store.PurchaseReceiptReceived.Add(&*m_listener, [](const CorvexStore::Receipt& receipt) {
            CorvexStore::Get()->ConfirmTransaction(receipt.m_sTransactionID);
        });
    }
    void OnDisabled() override { m_listener.reset(); }

private:
    template <class... Values>
    void Tell(Signal<Values...>& signal, const char* pattern) {
        signal.Add(&*m_listener, [pattern](Values... values) { Log::Info(Format(pattern, values...)); });
    }
    void MakePurchase() {
        CorvexStore::Get()->StartPurchaseStoreProduct(m_products.at(m_productDropdown->Value()).m_sProductIdentifier);
    }
    void RestorePurchases() { CorvexStore::Get()->RestorePurchases(); }

    Ref<DropDown> m_productDropdown;
    std::vector<CorvexStore::Product> m_products;
    std::optional<Object> m_listener;  // owns all subscriptions, which end with it
};
DESCRIBED(StoreTestPanel)

}  // namespace

}  // namespace gridlane
