// The button of one of the three preset tunes.
#pragma once

#include <functional>

#include "engine/ui/control.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIMaxUpgradesButton : public UIElement {
    DESCRIBE(UIMaxUpgradesButton, UIElement, m_returnCode, m_button, OnClicked)
public:
    /// Identifies the preset: 996, 969 or 699.
    int ReturnCode() const { return m_returnCode; }
    void SetButtonCallback(std::function<void(int returnCode)> callback) { m_buttonCallBack = std::move(callback); }
    void ToggleInteractableState(bool isInteractable) { m_button->SetInteractable(isInteractable); }

private:
    void OnClicked();

    int m_returnCode = 0;
    Ref<Button> m_button;
    std::function<void(int)> m_buttonCallBack;
};

}  // namespace gridlane
