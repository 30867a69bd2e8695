// A tile of the currency store, and the grid of tiles in one of its tabs.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "contracts/player/i_products_service.h"
#include "contracts/player/product_type.h"
#include "contracts/ui/screen_words.h"
#include "engine/core/param.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/view/color.h"
#include "features/store/currency/product_data.h"
#include "ui/framework/ui_element.h"
#include "ui/lists/grid_items.h"
#include "ui/lists/ui_grid.h"
#include "ui/lists/ui_grid_entry.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

class UIProduct : public UIElement {
    DESCRIBE(UIProduct, UIElement, m_thumbnail, m_quantityLabel, m_priceLabel, m_pricePlate, m_highlight, m_giftRoot,
             m_giftLabel, m_giftQuantityLabel, m_tagLabelBox, m_tagLabel, m_bestValueShimmerObject, OnClicked)
public:
    void Setup(const std::shared_ptr<IUIProductController>& controller);

    // Setters for the tile's controller.
    void SetHighlightActive(bool isActive) { m_highlight->SetActive(isActive); }
    void SetupThumbnail(const std::string& path, ScreenImageFlags flags) { m_thumbnail->Setup(path, flags); }
    void SetQuantityLabel(const Color& colour, const std::string& text);
    void SetPriceLabelText(const std::string& text) { m_priceLabel->SetText(text.empty() ? "..." : text); }
    /// For products that aren't sold for real money: the price takes the colour of that currency's buttons.
    void SetPriceCurrency(CurrencyType currency);
    void SetupTag(bool isBestValue, bool isMostPopular, const Color& colour, const std::string& textKey);
    void SetupGiftTag(bool isActive, const Color& colour, int quantity, const std::string& text);

private:
    void OnClicked() { m_productController->HandleOnProductSelected(*this); }

    Ref<UILoadedImage> m_thumbnail;
    Ref<Label> m_quantityLabel, m_priceLabel;
    Ref<SceneObject> m_highlight;
    OptionalRef<SceneObject> m_giftRoot;
    OptionalRef<Label> m_giftLabel, m_giftQuantityLabel;
    Ref<Image> m_pricePlate, m_tagLabelBox;
    Ref<Label> m_tagLabel;
    Ref<SceneObject> m_bestValueShimmerObject;
    std::shared_ptr<IUIProductController> m_productController;
};

class UIProductGridEntry : public UIGridEntry {
    DESCRIBE(UIProductGridEntry, UIGridEntry, m_product)
public:
    /// Also adds the gift tag, if the product comes with a gift now.
    void SetupCallback() override;

private:
    Ref<UIProduct> m_product;
};

/// A parameter of the currency store that makes it highlight this product.
struct DesiredProduct {
    ProductType type = ProductType::None;
    std::shared_ptr<ProductData> product{};
};

class UIProductGrid : public UIGrid {
    DESCRIBE(UIProductGrid, UIGrid, m_productType, m_productsService)
public:
    ProductType Type() const { return m_productType; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    GridItems GridDataSource() const override { return m_filteredProducts; }

private:
    void OnPeriodicProducts() { RefreshGridEntries(); }
    /// The first product that has a tag; when none has, the first of those with the largest quantity.
    const ProductData* BestValueProduct() const;

    ProductType m_productType = ProductType::None;  // None means all types
    Use<IProductsService> m_productsService;
    std::vector<std::shared_ptr<ProductData>> m_filteredProducts;
};

}  // namespace gridlane
