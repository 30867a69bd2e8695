// Makes a filled image grow and shrink continuously.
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
    float m_frequency = 10;      // radians per second
    OptionalRef<Image> m_image;  // if not set, the one on its own object
    double m_startTime = 0;
};

}  // namespace gridlane
