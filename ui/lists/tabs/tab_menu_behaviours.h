// The usual handlers for tabs.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "ui/lists/tabs/ui_tabbed_menu.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

/// Does nothing. For menus whose owner only needs to know which tab was opened.
class NullTabMenuHandler : public ITabMenuHandler {
public:
    void OnTabEntered(UITabbedMenu&) override {}
    void OnTabExited(UITabbedMenu&) override {}
};

/// Shows a panel.
class ToggleUITabMenuBehaviour : public ITabMenuHandler {
public:
    explicit ToggleUITabMenuBehaviour(const Ref<SceneObject>& panel) : m_panel(panel) {}
    void OnTabEntered(UITabbedMenu&) override;
    void OnTabExited(UITabbedMenu&) override;

private:
    Ref<SceneObject> m_panel;
};

/// Opens a popup. When that closes, the default tab is opened.
class OpenPopupTabMenuBehaviour : public ITabMenuHandler {
public:
    OpenPopupTabMenuBehaviour(IScreenManager* screenManager, std::string popupName)
        : m_screenManager(screenManager), m_popupName(std::move(popupName)) {}
    void OnTabEntered(UITabbedMenu& menu) override;
    void OnTabExited(UITabbedMenu&) override {}

private:
    Ref<IScreenManager> m_screenManager;
    std::string m_popupName;
};

template <class T>
class IGridTabClickedListener {
public:
    virtual ~IGridTabClickedListener() = default;
    virtual void OnTabEntered(int tabIndex, UIGenericGrid<T>& grid, bool wasEnteredByClick, bool wasDoubleClicked) = 0;
    virtual void OnTabExited(int tabIndex, UIGenericGrid<T>& grid) = 0;
};

/// For tabs that share one grid. It notifies a listener, which it doesn't own.
template <class T>
class UIGridTabMenuBehaviour : public ITabMenuHandler {
public:
    UIGridTabMenuBehaviour(int tabIndex, const Ref<UIGenericGrid<T>>& grid) : m_tabIndex(tabIndex), m_grid(grid) {}
    void SetOnTabClickedListener(const Ref<IGridTabClickedListener<T>>& listener) { m_listener = listener; }

    void OnTabEntered(UITabbedMenu&) override {
        if (m_listener) {
            m_listener->OnTabEntered(m_tabIndex, *m_grid, WasTabEnteredByClick, WasDoubleClicked);
        }
    }
    void OnTabExited(UITabbedMenu&) override {
        if (m_listener) {
            m_listener->OnTabExited(m_tabIndex, *m_grid);
        }
    }

private:
    int m_tabIndex;
    Ref<UIGenericGrid<T>> m_grid;
    Ref<IGridTabClickedListener<T>> m_listener;
};

}  // namespace gridlane
