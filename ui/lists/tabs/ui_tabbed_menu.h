// A row of tabs, one of which is open.
#pragma once

#include <map>

#include "engine/core/signal.h"
#include "ui/lists/tabs/i_tab_menu_handler.h"
#include "ui/lists/tabs/ui_tab_button.h"

namespace gridlane {

/// The template names the buttons. A button is visible once a handler has been added for it. No tab is open until one
/// is selected.
///
///     "Tabs": {"template": "TabRow", "UITabbedMenu": {"m_tabButtons": ["Packs", "Gold"]}, "children": {
///         "Packs": {"template": "TabButton", "caption": "STORE_PACKS"}, ...
class UITabbedMenu : public UIElement {
    DESCRIBE(UITabbedMenu, UIElement, m_tabButtons, m_defaultTabIndex, m_doubleClickTabTimeThreshold)
public:
    enum class By { Code, Click };

    /// Accepts an IUIElementController<UITabbedMenu>.
    void OnRefreshContent(const Param& parameter) override;

    /// Replaces the tab with that index, if there is one.
    virtual void AddTab(int index, std::shared_ptr<ITabMenuHandler> handler, bool isDisabled = false);
    /// Hides all buttons. The index of the open tab is kept, so that the same tab is open when the tabs are added
    /// again.
    void ClearAllTabs();
    void SetTabName(int index, const std::string& text);

    /// The tabs are notified from left to right, so a new tab on the left is entered before the old one is left. A
    /// disabled tab isn't entered, but the old one is left all the same.
    void SelectTab(int index, By by = By::Code);
    void ReturnToDefaultTab() { SelectTab(m_defaultTabIndex); }
    /// The default tab can't be disabled. It is opened when the open tab gets disabled.
    void DisableTab(int index);
    void UndisableTab(int index);

    bool IsTabSelected(int index) const { return index == m_currentActiveTabIndex; }
    /// -1 until a tab has been selected.
    int CurrentActiveTabIndex() const { return m_currentActiveTabIndex; }
    int NumberOfTabs() const { return static_cast<int>(m_tabButtons.size()); }
    const std::vector<Ref<UITabButton>>& TabButtons() const { return m_tabButtons; }

    /// The callback gets the index after each selection, until it is removed or its owner is destroyed.
    template <class Owner>
    void SubscribeOnTabEntered(Owner* owner, void (Owner::*callback)(int)) {
        m_onTabEnteredCallback.Add(owner, callback);
    }
    void UnsubscribeOnTabEntered(const Object* owner) { m_onTabEnteredCallback.Remove(owner); }

protected:
    struct Tab {
        std::shared_ptr<ITabMenuHandler> m_handler{};
        bool m_isDisabled = false;
    };

    void AwakeCallback() override;
    void UpdateCallback() override;

    bool HasTab(int index) const { return m_tabs.contains(index); }
    void LeaveTab(int index);

    std::vector<Ref<UITabButton>> m_tabButtons;
    std::map<int, Tab> m_tabs;  // the tabs that were added; the key is the index of their button
    int m_currentActiveTabIndex = -1;

private:
    UITabButton& ButtonAt(int index) const { return *m_tabButtons.at(static_cast<size_t>(index)); }
    void HideUnusedButtons();
    void SwitchTo(int index, By by);
    void EnterTab(int index, By by);
    void SetDisabled(int index, bool isDisabled);

    int m_defaultTabIndex = 0;
    float m_doubleClickTabTimeThreshold = 0.13f;  // seconds
    int m_currentSingleClickedTabIndex = -1;      // the tab that is waiting for a second click
    double m_lastTabClickedTime = 0;
    Signal<int> m_onTabEnteredCallback;
};

}  // namespace gridlane
