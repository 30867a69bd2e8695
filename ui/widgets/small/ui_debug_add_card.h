#pragma once

#include "ui/framework/ui_element.h"

namespace gridlane {

/// Marks the place in a layout where a developer adds cards. It does nothing itself.
class UIDebugAddCard : public UIElement {
    DESCRIBE(UIDebugAddCard, UIElement)
};

}  // namespace gridlane
