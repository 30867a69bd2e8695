// Shows whether the game runs at 60 frames per second.
#pragma once

#include "engine/ui/toggle.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// The toggle's owner must store the setting.
class UI60FPSToggleBehaviour : public UIElement {
    DESCRIBE(UI60FPSToggleBehaviour, UIElement, m_toggle)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<Toggle> m_toggle;
};

}  // namespace gridlane
