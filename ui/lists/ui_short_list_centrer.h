// Keeps a few tiles in the middle of the screen, where a list would start them at its left.
#pragma once

#include "ui/framework/ui_element.h"

namespace gridlane {

/// On a list across that is anchored by its middle: the list is no wider than its content, nor than its parent.
class UIShortListCentrer : public UIElement {
    DESCRIBE(UIShortListCentrer, UIElement, m_content, m_margin)
protected:
    void LateUpdateCallback() override;

private:
    Ref<RectTransform> m_content;
    float m_margin = 0;  // left free at each side of the screen
};

}  // namespace gridlane
