// Sells through the shop of a cloud-gaming service.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/store/store_strategy.h"

namespace gridlane {

/// The questions that the game asks that shop. Each one has one answer, in a later frame.
class ICloudShop {
public:
    struct Article {
        std::string productId{}, title{}, description{}, price{},
            currencyCode{};  // the price begins with a sign of one character
    };

    struct Purchase {
        std::string productId{}, paymentId{}, rawResult{};
    };

    struct Result {
        bool isCancelled = false;
        bool isError = false;
        std::vector<Article> catalog{};
        std::vector<Purchase> purchases{};
    };

    using Callback = std::function<void(const Result&)>;

    virtual ~ICloudShop() = default;
    virtual void GetCatalog(Callback answered) = 0;
    virtual void Buy(const std::string& productId, Callback answered) = 0;
    virtual void GetPurchases(Callback answered) = 0;
};

class FBCloudStoreStrategy final : public IStoreStrategy {
public:
    explicit FBCloudStoreStrategy(std::shared_ptr<ICloudShop> shop) : m_shop(std::move(shop)) {}

    void RequestProducts(bool force) override;
    bool StartPurchase(const std::string& productId) override;
    void RestorePurchases() override;

private:
    void OnCatalog(const ICloudShop::Result& result);
    void Describe(const ICloudShop::Article& article);
    void OnPurchase(const ICloudShop::Result& result);
    void OnPurchases(const ICloudShop::Result& result);
    void CompleteAll(const ICloudShop::Result& result);

    std::shared_ptr<ICloudShop> m_shop;
};

}  // namespace gridlane
