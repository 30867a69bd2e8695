// Lets the player zoom with two fingers, or with the mouse wheel and the Control key.
#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/component.h"

namespace gridlane {

/// It scales its own object. If that has a scroll view, it can't be scrolled while two fingers are down.
class UIPinchScaler : public Component {
    DESCRIBE(UIPinchScaler, Component, m_minScale, m_maxScale, m_speedMultiplier, m_axisMultiplier)
public:
    void ResetScale();

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    float m_minScale = 0.5f;
    float m_maxScale = 1.5f;
    float m_speedMultiplier = 1;
    glm::vec3 m_axisMultiplier{1, 1, 0};
    glm::vec3 m_originalScale{1};
};

}  // namespace gridlane
