/*
 * Shows a tab's state and passes its clicks on. On waking, the button connects its click and
 * copies the caption to all panels; later the menu sets the state, which switches the panels and
 * then informs the listeners below.
 */
#include "ui/lists/tabs/ui_tab_button.h"

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UITabButton)

void UITabButton::AwakeCallback() {
    UIElement::AwakeCallback();
    if (Ref<Button> button = Owner().Find<Button>()) {
        button->clicked.Add(this, &UITabButton::OnTabButtonClicked);
    }
    // In a template the caption is set only once, on the first panel.
    if (Ref<Label> caption = Owner().FindBelow<Label>(Inactive::Include)) {
        SetText(std::string(caption->Text()));
    }
}

void UITabButton::OnTabButtonClicked() {
    // Without a callback a click does nothing.
    if (TabButtonOnClick onClick = m_tabButtonOnClickDelegate) {  // a copy: the callback may create new tabs
        onClick();
    }
}

void UITabButton::SetButtonState(ButtonState state) {
    UIUtils::SetGameObjectActive(m_selectedButtonPanel, state == ButtonState::Selected);
    UIUtils::SetGameObjectActive(m_deselectedButtonPanel, state == ButtonState::Deselected);
    UIUtils::SetGameObjectActive(m_disabledButtonPanel, state == ButtonState::Disabled);
    UIUtils::SetButtonInteractable(Owner().Find<Button>(), state != ButtonState::Disabled);
    // Listeners on panels that were just switched off must be included, or they would miss the
    // change. They are called last, when the panels already show the new state.
    for (const auto& listener : Owner().FindAllBelow<ITabButtonStateChangedListener>(Inactive::Include)) {
        listener->OnTabButtonStateChanged(state);
    }
}

void UITabButton::SetText(const std::string& text) {
    // Hidden panels get the text too, so it is right whichever state comes next.
    for (const OptionalRef<SceneObject>& panel :
         {m_selectedButtonPanel, m_deselectedButtonPanel, m_disabledButtonPanel}) {
        UIUtils::SetText(panel ? panel->FindBelow<Label>(Inactive::Include) : nullptr, text);
    }
}

}  // namespace gridlane
