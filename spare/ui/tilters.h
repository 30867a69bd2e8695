// Panels that tilt when they, or the device, are moved.
#pragma once

#include "ui/widgets/adjusters/ui_tilter.h"

namespace gridlane {

/// Follows the device's gyroscope. There is none here, so the component switches itself off.
class UIGyroTilter : public UITilter {
    DESCRIBE(UIGyroTilter, UITilter)
protected:
    void OnCreated() override { SetEnabled(false); }
    glm::vec2 CalculateNormalisedTilt() override { return {0, 0}; }
};

/// Tilts in the direction in which it is moved, like a card that is dragged. It works only on canvases that a camera
/// draws, because an overlay has no depth.
class UIMoveTilter : public UITilter {
    DESCRIBE(UIMoveTilter, UITilter)
protected:
    void OnEnabled() override;
    glm::vec2 CalculateNormalisedTilt() override;

private:
    glm::vec3 m_lastPosition{0};
};

}  // namespace gridlane
