// Lets a filled image swell and shrink for ever.
#pragma once

#include "engine/ui/image.h"

namespace gridlane {

class UIFillAnimator : public Component {
    DESCRIBE(UIFillAnimator, Component, m_offset, m_frequency, m_image)
protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    float m_offset = 0;          // radians
    float m_frequency = 10;      // radians a second
    OptionalRef<Image> m_image;  // that on its own object, unless another is named
    double m_startTime = 0;
};

}  // namespace gridlane
