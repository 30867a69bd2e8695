// Fills the screen of the store for one visit. All tiles are in one long row, and each tab is a section of it.
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <vector>

#include "contracts/player/product_type.h"
#include "features/store/screen/store_manager.h"
#include "features/store/screen/tiles/ui_store_screen_pack_tile.h"
#include "foundation/events/event_router.h"
#include "ui/lists/tabs/scroll_to_grid_tab_menu_controller.h"

namespace gridlane {

class PopupBase;
class UIStoreScreen;

/// Each refresh builds the tabs anew. The row stays where it is, unless a NavigateTo function was called.
class StoreScreenController : public Object, public IUIScreenControllerUpdatable<UIStoreScreen> {
public:
    static constexpr int kCurrencyStoreTabIndex = StoreTabTiles::kMaxNumberOfTabs - 1;

    StoreScreenController(std::shared_ptr<StoreTabs> tabs, std::shared_ptr<StoreScreenPrefabPoolManager> pools);

    // Where the next refresh scrolls to. They do nothing when the store doesn't have the target.
    void NavigateToTab(int tabIndex);
    void NavigateToTile(const StoreTileData& tile);
    /// These two also open the details, when the screen has come in.
    void NavigateToPack(const GUID& pack);
    void NavigateToOffer(const GUID& offer);
    void NavigateToGoldIAPs() { m_storeGridFocus = m_goldDivider; }
    void NavigateToCashIAPs() { m_storeGridFocus = m_cashDivider; }
    void NavigateToSlotsIAPs() { m_storeGridFocus = m_slotsDivider; }

    void RefreshUI(UIStoreScreen& screen) override;
    void Update(UIStoreScreen& screen) override;
    /// Marks everything new as seen.
    void OnWillTransitionOut(UIStoreScreen& screen);
    void OnHasTransitionedOut(UIStoreScreen& screen);

private:
    using Entry = TileController<UIBoilerPlateTile>;
    using PackTile = std::shared_ptr<StoreScreenPackTileController>;

    /// Returns the tile with the heading.
    Entry AddCurrencySection(const char* headingKey, const TileControllers<UIStoreScreenProductTile>& tiles);
    void ListPackTiles();
    PackTile FindPackTile(const std::function<bool(const StoreTileData&)>& isWanted) const;
    void NavigateToDetails(const PackTile& tile, const GUID& packToFocus);
    void Enter(UIStoreScreen& screen);
    void FillTabs(UIStoreScreen& screen);
    int CountFreeTiles() const;
    void OpenDetails();
    void OnTabClickedCallback(int tabIndex) const;
    void OnPopupClosed(PopupBase& popup);
    void OnStorePurchaseStarted();

    std::shared_ptr<StoreTabs> m_tabs;
    std::shared_ptr<StoreScreenPrefabPoolManager> m_prefabPoolManager;
    std::shared_ptr<ScrollToGridTabMenuController<UIBoilerPlateTile>> m_gridTabMenuController;
    std::array<std::vector<PackTile>, StoreTabTiles::kMaxNumberOfTabs> m_tabPackTiles;
    std::vector<Entry> m_currencyAndSlotTiles;
    Entry m_goldDivider, m_cashDivider, m_slotsDivider;

    Entry m_storeGridFocus;
    std::function<void()> m_openDetails;
    Ref<UIStoreScreen> m_storeScreen;  // null unless the screen is shown
    int m_numFreeTiles = 0;            // at the last refresh
    Subscriptions m_eventSubscriptions;
};

}  // namespace gridlane
