// The screen of the store with tabs.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/param.h"
#include "features/home/popups/ui_dot_notifications_element.h"
#include "features/store/screen/tiles/ui_store_screen_grid.h"
#include "ui/framework/screen_base.h"
#include "ui/lists/tabs/scroll_to_grid_tab_menu_controller.h"
#include "ui/lists/tabs/ui_tabbed_menu.h"

namespace gridlane {

class StoreScreenController;

/// The parameter is a StoreScreenController, which decides what the screen shows.
class UIStoreScreen : public ScreenBase {
    DESCRIBE(UIStoreScreen, ScreenBase, m_uiTabbedMenu, m_tabButtonNotificationDots, m_grid)
public:
    using Sections = ScrollToGridTabMenuController<UIBoilerPlateTile>;

    void ClearTabs() { m_uiTabbedMenu->ClearAllTabs(); }
    void ActivateTab(int index, IGridTabClickedListener<UIBoilerPlateTile>* listener);
    void SetTabName(int index, const std::string& name) { m_uiTabbedMenu->SetTabName(index, name); }
    /// Shows "Free" if the tab has free content, otherwise the number of new tiles.
    void SetTabDot(int index, bool hasFreeContent, int numberOfNewTiles);
    void SelectDefaultTab() { m_uiTabbedMenu->ReturnToDefaultTab(); }
    /// From now on, the selected tab follows the row as it is scrolled.
    void ShowGrid(const std::shared_ptr<Sections>& sections);

    bool ReadyForTransitionIn() const override { return !m_controller || m_grid->HasBeenPopulated(); }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override;

protected:
    void UpdateCallback() override;

private:
    Ref<UITabbedMenu> m_uiTabbedMenu;
    std::vector<Ref<UIDotNotificationsElement>> m_tabButtonNotificationDots;
    Ref<UIStoreScreenGrid> m_grid;
    std::shared_ptr<StoreScreenController> m_controller;
    std::shared_ptr<Sections> m_sections;
};

}  // namespace gridlane
