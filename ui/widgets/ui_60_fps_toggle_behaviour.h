// Shows whether the game runs at 60 frames a second.
#pragma once

#include "engine/ui/toggle.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Whoever owns the toggle writes the setting.
class UI60FPSToggleBehaviour : public UIElement {
    DESCRIBE(UI60FPSToggleBehaviour, UIElement, m_toggle)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<Toggle> m_toggle;
};

}  // namespace gridlane
