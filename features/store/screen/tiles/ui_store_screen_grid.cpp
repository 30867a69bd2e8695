/*
 * Draws the row of the store and keeps its place when the content changes. The heading, the pack
 * tile and the product tiles each look in their parameter for the controller interface of their
 * own type, and the matching RefreshUI overload fills or hides them. The grid asks the item for
 * its aspect ratio to set the width of the entry.
 */
#include "features/store/screen/tiles/ui_store_screen_grid.h"

#include "features/store/screen/tiles/ui_store_screen_pack_tile.h"

namespace gridlane {

DESCRIBED(UIStoreScreenSubcategoryDividerTile)
DESCRIBED(UIStoreScreenGrid)

void UIStoreScreenSubcategoryDividerTile::SetSubCategoryDescription(const std::string& text) {
    Owner().SetActive(true);
    m_subCategoryText->SetText(text);
}

void UIStoreScreenSubcategoryDividerTile::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIElementController<UIStoreScreenSubcategoryDividerTile>>()) {
        controller->RefreshUI(*this);
    }
}

void UIStoreScreenGrid::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIGenericGridController<UIBoilerPlateTile>>()) {
        SetController(controller);
        float seen = Progress() * HiddenLength();
        // Has to come after SetController, as the new index is looked up in the new data source,
        // but before the sizes are cached again, as the ruler must still give the old start.
        auto [tile, start] = FirstTileThatStays(seen);
        ClearUsedGridEntries();
        ForceCacheSizes();  // headings may have moved even if the number of items is the same
        // Shifts the view by as much as the tile has moved: if `seen` is 620 and the start goes
        // from 500 to 800, `now` is 920, and a hidden length of 2300 gives a target of 0.4.
        float now = seen + (tile < 0 ? 0 : m_ruler.StartOf(tile) - start);
        m_targetScrollPosition = seen > 0 && HiddenLength() > 0 ? now / HiddenLength() : 0;
        UIGenericGrid::OnRefreshContent(parameter);
    }
}

std::pair<int, float> UIStoreScreenGrid::FirstTileThatStays(float seen) const {
    for (const Ref<UIGridEntry>& entry : GridEntriesUsed()) {
        int before = entry->DataIndex();
        int now = GridDataSource().IndexOf(entry->DataObject());
        // A tile that is partly scrolled out still counts: one from 500 to 700 is in view when
        // `seen` is 620.
        if (now >= 0 && m_ruler.StartOf(before) + m_ruler.LengthOf(before) > seen) {
            return {now, m_ruler.StartOf(before)};
        }
    }
    return {-1, 0.f};
}

void UIStoreScreenGrid::ConfirmGridEntrySize(int index, float& width, float& height) {
    if (const auto* item = GridDataSource()[index].As<IStoreScreenTileController>()) {
        width = height * item->GetTileAspectRatio(*this);
    }
}

void IStoreScreenTileController::RefreshUI(UIStoreScreenPackTile& tile) {
    tile.Hide();
}

// Without a second product the parameter is the first controller itself, not a pair with an empty
// half.
StoreScreenDualProductTileController::StoreScreenDualProductTileController(
    const TileController<UIStoreScreenProductTile>& first, const TileController<UIStoreScreenProductTile>& second)
    : m_productTileController(
          second ? Param(std::make_shared<DualGridEntryTileController<UIStoreScreenProductTile>>(first, second))
                 : Param(first)) {}

void StoreScreenDualProductTileController::RefreshUI(UIDualGridEntryTile<UIStoreScreenProductTile>& tile) {
    tile.Owner().SetActive(true);
    tile.OnRefreshContent(m_productTileController);
}

}  // namespace gridlane
