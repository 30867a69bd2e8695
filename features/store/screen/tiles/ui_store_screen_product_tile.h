// The tiles of the store's last tab: gold and cash for real money, garage slots for cash or gold.
#pragma once

#include <memory>
#include <string>

#include "engine/core/param.h"
#include "features/store/currency/product_data.h"
#include "features/store/currency/ui_product.h"
#include "ui/framework/ui_controllers.h"
#include "ui/lists/ui_dual_grid_entry_tile.h"

namespace gridlane {

class CardSlotPackData;

/// The tile of the currency store, filled by the controller that it is refreshed with.
class UIStoreScreenProductTile : public UIProduct {
    DESCRIBE(UIStoreScreenProductTile, UIProduct)
public:
    void OnRefreshContent(const Param& parameter) override;
};

class UIStoreScreenDualProductTile : public UIDualGridEntryTile<UIStoreScreenProductTile> {
    DESCRIBE(UIStoreScreenDualProductTile, UIElement, m_tile1, m_tile2)
};

class StoreScreenCurrencyIAPTileController : public Object, public IUIElementController<UIStoreScreenProductTile> {
public:
    explicit StoreScreenCurrencyIAPTileController(std::shared_ptr<ProductData> product)
        : m_productData(std::move(product)) {}

    void RefreshUI(UIStoreScreenProductTile& tile) override { tile.Setup(m_productData); }

private:
    std::shared_ptr<ProductData> m_productData;
};

/// A tap asks first; a player who can't afford it is shown the currency store.
class StoreScreenSlotsTileController : public Object,
                                       public IUIElementController<UIStoreScreenProductTile>,
                                       public IUIProductController {
public:
    explicit StoreScreenSlotsTileController(const CardSlotPackData& slots) : m_slotPackData(&slots) {}

    void RefreshUI(UIStoreScreenProductTile& tile) override { tile.Setup(Ref(this).Share()); }
    void SetupUI(UIProduct& tile) override;
    void HandleOnProductSelected(UIProduct& tile) override;
    const std::string& ProductId() const override;

private:
    const CardSlotPackData* m_slotPackData;
};

}  // namespace gridlane
