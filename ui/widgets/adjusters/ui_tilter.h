// Panels that lean as they, or the device, are moved.
#pragma once

#include "engine/scene/transform.h"

namespace gridlane {

/// It leans gently from the turn that it had when it was enabled.
class UITilter : public Component {
    DESCRIBE(UITilter, Component, m_rotationAroundX, m_rotationAroundY, m_smoothingScaler)
protected:
    void OnEnabled() override;
    void OnLateFrame() override;
    /// Around x and y; 1 is the whole authored turn. Asked once a frame.
    virtual glm::vec2 CalculateNormalisedTilt() = 0;

private:
    float m_rotationAroundX = 22.5f;  // degrees
    float m_rotationAroundY = 22.5f;
    float m_smoothingScaler = 2;
    glm::vec2 m_originalEuler{0};
};

/// Follows the gyroscope. The device has none, so it switches itself off.
class UIGyroTilter : public UITilter {
    DESCRIBE(UIGyroTilter, UITilter)
protected:
    void OnCreated() override { SetEnabled(false); }
    glm::vec2 CalculateNormalisedTilt() override { return {0, 0}; }
};

/// Leans into its own movement, as a card that is dragged. Only on a canvas that a camera shows: an overlay has no
/// depth.
class UIMoveTilter : public UITilter {
    DESCRIBE(UIMoveTilter, UITilter)
protected:
    void OnEnabled() override;
    glm::vec2 CalculateNormalisedTilt() override;

private:
    glm::vec3 m_lastPosition{0};
};

}  // namespace gridlane
