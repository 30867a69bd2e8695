// What the next step of a part would do to one figure.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICardUpgradeStat : public UIElement {
    DESCRIBE(UICardUpgradeStat, UIElement, m_label, m_biggerIsBetter)
public:
    static constexpr float kMinValue = 0.01f;  // no more than this is no change

    /// With its sign, and coloured by whether it is a change for the better.
    void SetValue(float delta);

private:
    Ref<Label> m_label;
    bool m_biggerIsBetter = true;
};

}  // namespace gridlane
