// Panels that tilt when they, or the device, are moved.
#pragma once

#include "engine/scene/transform.h"

namespace gridlane {

/// It tilts smoothly, starting from the rotation that the panel had when it was enabled.
class UITilter : public Component {
    DESCRIBE(UITilter, Component, m_rotationAroundX, m_rotationAroundY, m_smoothingScaler)
protected:
    void OnEnabled() override;
    void OnLateFrame() override;
    /// The tilt around x and y, where 1 is the angle from the template. Called once a frame.
    virtual glm::vec2 CalculateNormalisedTilt() = 0;

private:
    float m_rotationAroundX = 22.5f;  // degrees
    float m_rotationAroundY = 22.5f;
    float m_smoothingScaler = 2;
    glm::vec2 m_originalEuler{0};
};

}  // namespace gridlane
