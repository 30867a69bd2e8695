#pragma once

#include "ui/framework/ui_element.h"

namespace gridlane {

/// Marks the place in a layout where developers can add cards. It does nothing by itself.
class UIDebugAddCard : public UIElement {
    DESCRIBE(UIDebugAddCard, UIElement)
};

}  // namespace gridlane
