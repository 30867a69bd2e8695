// Fits the garage's grid into the space that the bars leave.
#pragma once

#include "engine/scene/transform.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICardDeckGrid;

/// A component of the object that is that space. The list keeps its own height and is scaled, so that two rows of cards
/// always fill the space: larger in a tall window, smaller above the bar with the hand. Smaller cards get a compact
/// face with readable texts. While a panel is open above the right part of the garage, the list ends where it begins.
class CardGridFitter : public UIElement {
    DESCRIBE(CardGridFitter, UIElement, m_list, m_grid, m_largestScale, m_panel)

protected:
    void LateUpdateCallback() override;

private:
    float WidthOfPanel() const;

    Ref<RectTransform> m_list;
    Ref<UICardDeckGrid> m_grid;
    Ref<SceneObject> m_panel;
    float m_largestScale = 1.4f;

    glm::vec2 m_fittedTo{0};
};

}  // namespace gridlane
