// For tabs that each have a grid of their own.
#pragma once

#include "ui/lists/tabs/tab_menu_behaviours.h"

namespace gridlane {

/// Shows a panel and refreshes the grid on it.
template <class T>
class ToggleUIGridTabMenuBehaviour : public ToggleUITabMenuBehaviour {
public:
    ToggleUIGridTabMenuBehaviour(const Ref<SceneObject>& panel, const Ref<UIGenericGrid<T>>& grid)
        : ToggleUITabMenuBehaviour(panel), m_grid(grid) {}
    void SetController(IUIGenericGridController<T>* controller) { m_controller = controller; }

    void OnTabEntered(UITabbedMenu& menu) override {
        ToggleUITabMenuBehaviour::OnTabEntered(menu);
        m_grid->OnRefreshContent(m_controller);
    }

private:
    Ref<UIGenericGrid<T>> m_grid;
    Use<IUIGenericGridController<T>> m_controller;
};

}  // namespace gridlane
