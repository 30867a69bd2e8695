// One tab of a row of tabs.
#pragma once

#include <functional>

#include "engine/scene/scene_object.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// It has a panel for each of its three states, and shows one of them. Its template is TabButton.
class UITabButton : public UIElement {
    DESCRIBE(UITabButton, UIElement, m_selectedButtonPanel, m_deselectedButtonPanel, m_disabledButtonPanel)
public:
    NAMED_ENUM_IN_CLASS(ButtonState, int, Selected, Deselected, Disabled)
    using TabButtonOnClick = std::function<void()>;

    void SetButtonState(ButtonState state);
    /// Sets the text on all three panels.
    void SetText(const std::string& text);
    void SetTabButtonClickedCallback(TabButtonOnClick callback) { m_tabButtonOnClickDelegate = std::move(callback); }

protected:
    void AwakeCallback() override;

private:
    void OnTabButtonClicked();

    OptionalRef<SceneObject> m_selectedButtonPanel;
    OptionalRef<SceneObject> m_deselectedButtonPanel;
    OptionalRef<SceneObject> m_disabledButtonPanel;
    TabButtonOnClick m_tabButtonOnClickDelegate;
};

/// For components on a tab's button or below it that change their looks with the tab's state.
class ITabButtonStateChangedListener {
public:
    virtual ~ITabButtonStateChangedListener() = default;
    virtual void OnTabButtonStateChanged(UITabButton::ButtonState state) = 0;
};

}  // namespace gridlane
