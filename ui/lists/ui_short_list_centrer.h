// Centres a list with only a few tiles on the screen, instead of starting it at the left edge.
#pragma once

#include "ui/framework/ui_element.h"

namespace gridlane {

/// For horizontal lists that are anchored at their middle. It makes the list as wide as its content, but not wider than
/// its parent. When a tile leaves, the others stay where they are, so that the next one comes under the finger.
class UIShortListCentrer : public UIElement {
    DESCRIBE(UIShortListCentrer, UIElement, m_content, m_margin)
public:
    void OnRefreshContent(const Param& parameter) override;

protected:
    void LateUpdateCallback() override;

private:
    Ref<RectTransform> m_content;
    float m_margin = 0;  // free space at each side of the screen
    float m_longest = 0;
};

}  // namespace gridlane
