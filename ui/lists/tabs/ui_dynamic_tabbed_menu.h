// A row of tabs whose number depends on the data.
#pragma once

#include "platform/assets/prefab_pool.h"
#include "ui/framework/ui_controllers.h"
#include "ui/lists/tabs/ui_tabbed_menu.h"

namespace gridlane {

/// Its controller calls CreateButtons, then AddTab for each tab, and FreeButtons when the screen has left.
class UIDynamicTabbedMenu : public UITabbedMenu {
    DESCRIBE(UIDynamicTabbedMenu, UITabbedMenu, m_buttonPrefabName, m_buttonPoolSize, m_usedButtonsParent)
public:
    /// Also accepts an IUIElementController<UIDynamicTabbedMenu>.
    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedOut() override;

    /// Replaces all buttons and returns the new ones from left to right. No tab is open afterwards.
    std::vector<Ref<UITabButton>> CreateButtons(int count);
    /// Takes the buttons from CreateButtons back, and empties the list.
    void FreeButtons(std::vector<Ref<UITabButton>>& buttons);

    /// Does nothing if the menu already has a tab with that index.
    void AddTab(int index, std::shared_ptr<ITabMenuHandler> handler, bool isDisabled = false) override;
    void RemoveTab(int index) { m_tabs.erase(index); }
    /// Closes a tab without opening another one.
    void DeselectTab(int index) { LeaveTab(index); }

private:
    void FreeAllButtons();

    std::string m_buttonPrefabName = "TabButton";
    int m_buttonPoolSize = 0;                      // how many buttons are created in advance
    OptionalRef<SceneObject> m_usedButtonsParent;  // if not set, the menu's own object
    Use<IUIElementController<UIDynamicTabbedMenu>> m_controller;
    std::optional<PrefabPool<UITabButton>> m_buttonPool;
};

}  // namespace gridlane
