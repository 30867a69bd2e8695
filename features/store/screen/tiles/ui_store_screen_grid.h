// The row of the store. Each entry has a heading, a pack tile and two product tiles, and hides what it doesn't need.
#pragma once

#include <memory>
#include <string>

#include "engine/core/param.h"
#include "engine/ui/label.h"
#include "features/store/screen/tiles/ui_store_screen_product_tile.h"
#include "ui/lists/ui_boiler_plate_tile.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

class UIStoreScreenPackTile;

class UIStoreScreenSubcategoryDividerTile : public UIElement {
    DESCRIBE(UIStoreScreenSubcategoryDividerTile, UIElement, m_subCategoryText)
public:
    /// Also makes the heading visible.
    void SetSubCategoryDescription(const std::string& text);
    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<Label> m_subCategoryText;
};

class UIStoreScreenGrid : public UIGenericGrid<UIBoilerPlateTile> {
    DESCRIBE(UIStoreScreenGrid, UIPooledScroller, m_subcategoryDividerTileAspectRatio, m_packTileAspectRatio,
             m_dualProductTileAspectRatio)
public:
    float SubcategoryDividerTileAspectRatio() const { return m_subcategoryDividerTileAspectRatio; }
    float PackTileAspectRatio() const { return m_packTileAspectRatio; }
    float DualProductTileAspectRatio() const { return m_dualProductTileAspectRatio; }

    /// Without a focus the tiles in view stay where they are, even if others before them have come or gone. Who is at
    /// the beginning stays there.
    void OnRefreshContent(const Param& parameter) override;
    float GridDataSourceFocusPosition() const override { return m_targetScrollPosition; }

protected:
    void ConfirmGridEntrySize(int index, float& width, float& height) override;

private:
    /// The first tile in view that is still on the shelf: its new index, or -1, and where it has been until now.
    std::pair<int, float> FirstTileThatStays(float seen) const;

    float m_subcategoryDividerTileAspectRatio = 1;
    float m_packTileAspectRatio = 1;
    float m_dualProductTileAspectRatio = 1;
    float m_targetScrollPosition = 0;
};

/// An item of the row. It hides those parts of the entry that it doesn't fill.
class IStoreScreenTileController : public Object,
                                   public IUIElementController<UIBoilerPlateTile>,
                                   public IUIElementController<UIStoreScreenSubcategoryDividerTile>,
                                   public IUIElementController<UIStoreScreenPackTile>,
                                   public IUIElementController<UIDualGridEntryTile<UIStoreScreenProductTile>> {
public:
    /// The width of the tile divided by its height.
    virtual float GetTileAspectRatio(const UIStoreScreenGrid& grid) const = 0;

    void RefreshUI(UIBoilerPlateTile&) override {}
    void RefreshUI(UIStoreScreenSubcategoryDividerTile& tile) override { tile.Owner().SetActive(false); }
    void RefreshUI(UIStoreScreenPackTile& tile) override;
    void RefreshUI(UIDualGridEntryTile<UIStoreScreenProductTile>& tile) override { tile.Owner().SetActive(false); }
};

class StoreScreenSubcategoryDividerTileController : public IStoreScreenTileController {
public:
    explicit StoreScreenSubcategoryDividerTileController(std::string text)
        : m_subcategoryDescription(std::move(text)) {}

    float GetTileAspectRatio(const UIStoreScreenGrid& grid) const override {
        return grid.SubcategoryDividerTileAspectRatio();
    }
    using IStoreScreenTileController::RefreshUI;
    void RefreshUI(UIStoreScreenSubcategoryDividerTile& tile) override {
        tile.SetSubCategoryDescription(m_subcategoryDescription);
    }

private:
    std::string m_subcategoryDescription;
};

class StoreScreenDualProductTileController : public IStoreScreenTileController {
public:
    /// `second` may be null.
    StoreScreenDualProductTileController(const TileController<UIStoreScreenProductTile>& first,
                                         const TileController<UIStoreScreenProductTile>& second);

    float GetTileAspectRatio(const UIStoreScreenGrid& grid) const override { return grid.DualProductTileAspectRatio(); }
    using IStoreScreenTileController::RefreshUI;
    void RefreshUI(UIDualGridEntryTile<UIStoreScreenProductTile>& tile) override;

private:
    Param m_productTileController;
};

}  // namespace gridlane
