// The glare around a lamp.
#pragma once

#include "engine/view/renderer.h"

namespace gridlane {

/// Beside the renderer of a quad, which it turns to each camera. The farther a camera is from where the lamp shines,
/// the smaller or fainter the glow may get. Its material's "_Opacity" is written, so each glow needs its own.
class LightGlow : public Component, public ISeenByCamera {
    DESCRIBE(LightGlow, Component, m_enable, Size, m_scaleSizeWithAngle, m_scaleOpacityWithAngle, m_dontLookAtCamera,
             m_angleLimit, m_forwardRotationX, m_forwardRotationY)
public:
    bool m_enable = true;
    float Size = 1;
    bool m_scaleSizeWithAngle = false;
    bool m_scaleOpacityWithAngle = false;
    bool m_dontLookAtCamera = false;
    float m_angleLimit = 90;
    // Where the lamp shines, in degrees, as its parent sees it.
    float m_forwardRotationX = 0;
    float m_forwardRotationY = 0;

    /// Shows or hides the quad.
    void Enable(bool enable);
    void OnSeen(const Camera& camera) override;

private:
    float StrengthSeenFrom(glm::vec3 eye) const;
};

}  // namespace gridlane
