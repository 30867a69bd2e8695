// A row with as many tabs as its data asks for.
#pragma once

#include "platform/assets/prefab_pool.h"
#include "ui/framework/ui_controllers.h"
#include "ui/lists/tabs/ui_tabbed_menu.h"

namespace gridlane {

/// Its controller calls CreateButtons, then AddTab for each, and FreeButtons when the screen has gone.
class UIDynamicTabbedMenu : public UITabbedMenu {
    DESCRIBE(UIDynamicTabbedMenu, UITabbedMenu, m_buttonPrefabName, m_buttonPoolSize, m_usedButtonsParent)
public:
    /// Also takes an IUIElementController<UIDynamicTabbedMenu>.
    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedOut() override;

    /// In place of all that it has, from left to right. No tab is open afterwards.
    std::vector<Ref<UITabButton>> CreateButtons(int count);
    /// Takes back what CreateButtons gave, and empties the list.
    void FreeButtons(std::vector<Ref<UITabButton>>& buttons);

    /// A tab that is there stays.
    void AddTab(int index, std::shared_ptr<ITabMenuHandler> handler, bool isDisabled = false) override;
    void RemoveTab(int index) { m_tabs.erase(index); }
    /// Leaves a tab without opening another.
    void DeselectTab(int index) { LeaveTab(index); }

private:
    void FreeAllButtons();

    std::string m_buttonPrefabName = "TabButton";
    int m_buttonPoolSize = 0;                      // buttons that are made with the first
    OptionalRef<SceneObject> m_usedButtonsParent;  // its own object, unless another is named
    Use<IUIElementController<UIDynamicTabbedMenu>> m_controller;
    std::optional<PrefabPool<UITabButton>> m_buttonPool;
};

}  // namespace gridlane
