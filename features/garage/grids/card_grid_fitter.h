// Makes the garage's grid as high as the room that the bars leave it.
#pragma once

#include "engine/scene/transform.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICardDeckGrid;

/// Stands on that room. The list keeps its own height and is scaled, so that two cards always fill it: larger in a tall
/// window, smaller above the hand. Smaller cards get their compact face, whose texts can still be read.
class CardGridFitter : public UIElement {
    DESCRIBE(CardGridFitter, UIElement, m_list, m_grid, m_largestScale)

protected:
    void LateUpdateCallback() override;

private:
    Ref<RectTransform> m_list;
    Ref<UICardDeckGrid> m_grid;
    float m_largestScale = 1.4f;

    glm::vec2 m_fittedTo{0};
};

}  // namespace gridlane
