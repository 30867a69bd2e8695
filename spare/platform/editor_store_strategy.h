// A shop without any platform, for trying out screens: it has every product, and every purchase succeeds.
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
    /// Gives the player again all products that aren't consumable.
    void RestorePurchases() override;
    /// There are never pending sales.
    void FinishPendingTransactions() override {}

private:
    void After(int seconds, std::function<void()> step);
    void Log(const std::string& message) const;
};

}  // namespace gridlane
