/*
 * Keeps one tab of a row open and tells the handlers when theirs is entered or left. Clicks and
 * code both go through SelectTab, which either switches at once or holds a click back until a
 * second one comes or UpdateCallback sees that the time is up. Buttons are matched to tabs by
 * index, and the open index survives clearing the tabs.
 */
#include "ui/lists/tabs/ui_tabbed_menu.h"

#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

DESCRIBED(UITabbedMenu)

using ButtonState = UITabButton::ButtonState;

void UITabbedMenu::AwakeCallback() {
    UIElement::AwakeCallback();
    HideUnusedButtons();
}

void UITabbedMenu::HideUnusedButtons() {
    for (int index = 0; index < NumberOfTabs(); ++index) {
        ButtonAt(index).Owner().SetActive(HasTab(index));
    }
}

void UITabbedMenu::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIElementController<UITabbedMenu>>()) {
        controller->RefreshUI(*this);
    }
}

void UITabbedMenu::AddTab(int index, std::shared_ptr<ITabMenuHandler> handler, bool isDisabled) {
    // Rejecting these keeps the map free of null handlers and of indexes without a button, on
    // which the other methods rely.
    if (index < 0 || index >= NumberOfTabs() || !handler) {
        return;
    }
    m_tabs[index] = {std::move(handler)};
    UITabButton& button = ButtonAt(index);
    button.SetTabButtonClickedCallback(WhileAlive(this, [this, index] { SelectTab(index, By::Click); }));
    button.Owner().SetActive(true);
    // A tab added again under the open index looks selected at once, but its handler isn't entered
    // again.
    button.SetButtonState(IsTabSelected(index) ? ButtonState::Selected : ButtonState::Deselected);
    if (isDisabled) {
        DisableTab(index);
    }
}

void UITabbedMenu::ClearAllTabs() {
    m_tabs.clear();
    HideUnusedButtons();
}

void UITabbedMenu::SetTabName(int index, const std::string& text) {
    if (index >= 0 && index < NumberOfTabs()) {
        ButtonAt(index).SetText(text);
    }
}

void UITabbedMenu::SelectTab(int index, By by) {
    if (!HasTab(index) || IsTabSelected(index)) {
        return;
    }
    ITabMenuHandler& handler = *m_tabs[index].m_handler;
    if (by == By::Click && handler.CanBeDoubleClicked()) {
        // The first click only stores the tab and the time. With a threshold of 0.13, a second
        // click on it after 0.1 seconds counts as double. A click on another such tab takes the
        // waiting one's place and restarts the time.
        if (std::exchange(m_currentSingleClickedTabIndex, index) != index) {
            m_lastTabClickedTime = Clock::UnscaledTime();
            return;
        }
        handler.WasDoubleClicked = Clock::UnscaledTime() - m_lastTabClickedTime <= m_doubleClickTabTimeThreshold;
    }
    SwitchTo(index, by);
}

void UITabbedMenu::UpdateCallback() {
    UIElement::UpdateCallback();
    if (m_currentSingleClickedTabIndex >= 0 &&
        Clock::UnscaledTime() - m_lastTabClickedTime > m_doubleClickTabTimeThreshold) {
        SwitchTo(m_currentSingleClickedTabIndex, By::Click);
    }
}

void UITabbedMenu::SwitchTo(int index, By by) {
    // Any switch, also one by code, cancels a waiting click.
    m_currentSingleClickedTabIndex = -1;
    // Set before the handlers run, so they already see the new index, and selecting it again from
    // there does nothing.
    int previous = std::exchange(m_currentActiveTabIndex, index);
    // From tab 2 to 0, tab 0 is entered first; from 0 to 2, tab 0 is left first. The initial -1
    // has no tab, so leaving it does nothing.
    if (index < previous) {
        EnterTab(index, by);
        LeaveTab(previous);
    } else {
        LeaveTab(previous);
        EnterTab(index, by);
    }
    m_onTabEnteredCallback.Raise(index);
}

void UITabbedMenu::EnterTab(int index, By by) {
    if (HasTab(index) && !m_tabs[index].m_isDisabled) {
        std::shared_ptr<ITabMenuHandler> handler = m_tabs[index].m_handler;  // a copy: the handler may clear the tabs
        handler->WasTabEnteredByClick = by == By::Click;
        ButtonAt(index).SetButtonState(ButtonState::Selected);
        handler->OnTabEntered(*this);
    }
}

void UITabbedMenu::LeaveTab(int index) {
    if (HasTab(index) && !m_tabs[index].m_isDisabled) {
        std::shared_ptr<ITabMenuHandler> handler = m_tabs[index].m_handler;
        ButtonAt(index).SetButtonState(ButtonState::Deselected);
        handler->OnTabExited(*this);
        // Reset only after the exit call, so the handler can still read how it was entered.
        handler->WasDoubleClicked = handler->WasTabEnteredByClick = false;
    }
}

void UITabbedMenu::DisableTab(int index) {
    if (index != m_defaultTabIndex) {
        SetDisabled(index, true);
    }
}

void UITabbedMenu::UndisableTab(int index) {
    SetDisabled(index, false);
}

void UITabbedMenu::SetDisabled(int index, bool isDisabled) {
    // The open tab must be left before the flag is set, because LeaveTab skips disabled tabs.
    if (HasTab(index) && IsTabSelected(index)) {
        ReturnToDefaultTab();
    }
    // Looked up again, since the handlers that just ran may have removed the tab. An unchanged
    // flag leaves the button as it is.
    if (HasTab(index) && std::exchange(m_tabs[index].m_isDisabled, isDisabled) != isDisabled) {
        ButtonAt(index).SetButtonState(isDisabled ? ButtonState::Disabled : ButtonState::Deselected);
    }
}

}  // namespace gridlane
