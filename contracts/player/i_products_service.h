// What can be bought with real money.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/injectable.h"

namespace gridlane {

class ProductData;

/// Tells the game server of a purchase that the platform's store has completed.
inline constexpr const char* kCompletePurchaseEndPoint = "api/game/completepurchase";

class IProductsService : public IInjectable {
public:
    virtual std::shared_ptr<ProductData> GetProductForID(const std::string& product) const = 0;
    virtual bool IsStoreSetup() const = 0;
    virtual const std::vector<std::shared_ptr<ProductData>>& AllProducts() const = 0;
};

}  // namespace gridlane
