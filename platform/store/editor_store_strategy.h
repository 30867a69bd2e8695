// A shop without any platform, for trying screens out: it has everything, and every purchase succeeds.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/store/store_product.h"
#include "platform/store/store_strategy.h"

namespace gridlane {

class EditorStoreStrategy final : public IStoreStrategy {
public:
    bool AddProduct(const std::shared_ptr<StoreProduct>& product) override;
    void RequestProducts(bool force) override;
    bool StartPurchase(const std::string& productId) override;
    /// Gives back all that isn't consumable.
    void RestorePurchases() override;
    /// It never holds a sale back.
    void FinishPendingTransactions() override {}

private:
    void After(int seconds, std::function<void()> step);
    void Log(const std::string& message) const;
};

}  // namespace gridlane
