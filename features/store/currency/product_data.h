// One product of the platform's shop, as the game shows it.
#pragma once

#include <memory>
#include <string>

#include "contracts/player/currency_type.h"
#include "contracts/player/product_type.h"
#include "platform/store/store_product.h"
#include "player/products/product_list.h"

namespace gridlane {

// Declared only, as this header needs just references to it; product_data.cpp includes the full
// type.
class UIProduct;

// What a shop tile needs from the object behind it. ProductData fills the whole tile and reacts to
// selection, while PeriodicIapData only adds its gift tag.
class IUIProductController {
public:
    virtual ~IUIProductController() = default;
    virtual void SetupUI(UIProduct& tile) = 0;
    // Optional, unlike the other methods: a controller with nothing to do after a purchase needn't
    // override it.
    virtual void HandleOnPurchaseComplete() {}
    virtual void HandleOnProductSelected(UIProduct& tile) = 0;
    virtual const std::string& ProductId() const = 0;
};

class ProductData : public Object, public IUIProductController {
public:
    explicit ProductData(const ProductRow& row);

    static ProductType ProductTypeFromCurrencyType(CurrencyType currency);

    ProductType Type() const { return m_productType; }
    const std::shared_ptr<StoreProduct>& CorvexStoreProduct() const { return m_corvexStoreProduct; }
    // A reference into the StoreProduct, so it mustn't outlive that object.
    const std::string& ProductId() const override { return m_corvexStoreProduct->m_sProductIdentifier; }
    const std::string& FormattedPrice() const { return m_corvexStoreProduct->m_sFormattedPrice; }
    int Quantity() const { return m_corvexStoreProduct->m_nQuantity; }
    bool DisplayInStore() const { return m_displayInStore; }
    // A row without an image name uses the product id as the name of its image.
    const std::string& ImageToDisplay() const { return m_imageToDisplay.empty() ? ProductId() : m_imageToDisplay; }

    /// Applies a remote setting. `attribute` is "Quantity" or "DisplayInStore".
    void SetABTestData(const std::string& attribute, const std::string& value);

    void SetupUI(UIProduct& tile) override;
    void HandleOnProductSelected(UIProduct& tile) override;

    std::string TagTextToDisplay;
    // SetupUI reads these flags and the tag text once, so set them before calling it.
    bool IsDesiredProduct = false;
    bool IsBestValueProduct = false;
    bool IsMostPopularProduct = false;

private:
    ProductType m_productType;
    std::shared_ptr<StoreProduct> m_corvexStoreProduct;
    // While this is false, PeriodicIapData::FormattedPrice returns an empty text for the product.
    bool m_displayInStore;
    std::string m_imageToDisplay;
};

}  // namespace gridlane
