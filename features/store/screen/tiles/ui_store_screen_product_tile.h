// The tiles in the last tab of the store: gold and cash for real money, and garage slots for cash or gold.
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

/// The same tile as in the currency store. Its parameter is the controller that fills it.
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

/// A tap asks the player for confirmation or, when they can't afford the slots, opens the currency store.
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
