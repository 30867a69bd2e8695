// Shows by how much a part's next upgrade would change one of the car's figures.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICardUpgradeStat : public UIElement {
    DESCRIBE(UICardUpgradeStat, UIElement, m_label, m_biggerIsBetter)
public:
    static constexpr float kMinValue = 0.01f;  // smaller changes count as none

    /// Writes the number with its sign. The colour tells whether the change is an improvement.
    void SetValue(float delta);

private:
    Ref<Label> m_label;
    bool m_biggerIsBetter = true;
};

}  // namespace gridlane
