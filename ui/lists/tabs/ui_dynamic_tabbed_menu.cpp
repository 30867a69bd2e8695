/*
 * Fills a tabbed menu with pooled buttons. A refresh hands the menu to its controller, which is
 * remembered so that it can be told when the screen has left. Creating buttons first returns the
 * old ones to the pool, and freeing them also drops the tabs, so tabs must be added after the
 * buttons exist.
 */
#include "ui/lists/tabs/ui_dynamic_tabbed_menu.h"

namespace gridlane {

DESCRIBED(UIDynamicTabbedMenu)

void UIDynamicTabbedMenu::OnRefreshContent(const Param& parameter) {
    UITabbedMenu::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIElementController<UIDynamicTabbedMenu>>()) {
        m_controller = controller;
        controller->RefreshUI(*this);
    }
}

void UIDynamicTabbedMenu::OnHasTransitionedOut() {
    UITabbedMenu::OnHasTransitionedOut();
    // The transition interface is optional; a controller without it is skipped.
    if (auto* leaving = dynamic_cast<IUIElementControllerTransition<UIDynamicTabbedMenu>*>(m_controller.Get())) {
        leaving->HasTransitionedOut(*this);
    }
}

std::vector<Ref<UITabButton>> UIDynamicTabbedMenu::CreateButtons(int count) {
    if (!m_buttonPool) {
        Ref<SceneObject> parent = m_usedButtonsParent ? m_usedButtonsParent.Get() : &Owner();
        m_buttonPool.emplace(m_buttonPrefabName, m_buttonPoolSize, true, parent);
    }
    FreeAllButtons();
    // Otherwise selecting the index that was open before would be ignored as already selected.
    m_currentActiveTabIndex = -1;
    for (int i = 0; i < count; ++i) {
        if (Ref<UITabButton> button = m_buttonPool->Alloc()) {
            button->Owner().SetActive(true);
            m_tabButtons.push_back(button);
        }
    }
    // The pool may hand buttons out in another order than they stand in the scene, and a tab's
    // index must match its position.
    std::ranges::sort(m_tabButtons, {}, [](const Ref<UITabButton>& button) { return button->Owner().SiblingIndex(); });
    return m_tabButtons;
}

void UIDynamicTabbedMenu::FreeButtons(std::vector<Ref<UITabButton>>& buttons) {
    // Frees all of the menu's buttons, whatever the list holds. An empty list does nothing, so a
    // second call is harmless.
    if (!std::exchange(buttons, {}).empty()) {
        FreeAllButtons();
    }
}

void UIDynamicTabbedMenu::FreeAllButtons() {
    // The open tab's handler isn't told that it was left.
    m_tabs.clear();
    for (const Ref<UITabButton>& button : std::exchange(m_tabButtons, {})) {
        button->SetButtonState(UITabButton::ButtonState::Deselected);
        m_buttonPool->Free(button);
    }
}

void UIDynamicTabbedMenu::AddTab(int index, std::shared_ptr<ITabMenuHandler> handler, bool isDisabled) {
    // Here the first handler for an index stays, whereas the base class replaces it.
    if (!HasTab(index)) {
        UITabbedMenu::AddTab(index, std::move(handler), isDisabled);
    }
}

}  // namespace gridlane
