// Two widgets for layouts that show only products, or only slot packs.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "contracts/player/product_type.h"
#include "engine/ui/label.h"
#include "features/store/currency/product_data.h"
#include "ui/framework/ui_controllers.h"
#include "ui/lists/ui_grid.h"

namespace gridlane {

/// The parameter is an IUIElementController<UIStoreProductGrid>, which provides the products of the grid's type.
class UIStoreProductGrid : public UIGrid {
    DESCRIBE(UIStoreProductGrid, UIGrid, m_productType)
public:
    ProductType Type() const { return m_productType; }
    void SetProductDataList(std::vector<std::shared_ptr<ProductData>> products) { m_products = std::move(products); }
    void OnRefreshContent(const Param& parameter) override;
    GridItems GridDataSource() const override { return m_products; }

private:
    ProductType m_productType = ProductType::None;
    std::vector<std::shared_ptr<ProductData>> m_products;
};

/// A button that passes its index to the callback.
class UIStoreSlotButtonBehaviour : public UIElement {
    DESCRIBE(UIStoreSlotButtonBehaviour, UIElement, m_buttonLabel, OnButtonClick)
public:
    void SetIndexValue(int index) { m_productIndex = index; }
    void SetButtonCallback(std::function<void(int)> callback) { m_buttonAction = std::move(callback); }
    void SetText(const std::string& text) { m_buttonLabel->SetText(text); }
    void DestroyButton() { Owner().Destroy(); }
    void OnButtonClick();

private:
    Ref<Label> m_buttonLabel;
    int m_productIndex = -1;
    std::function<void(int)> m_buttonAction;
};

}  // namespace gridlane
