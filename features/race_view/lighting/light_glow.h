// The glow around a lamp.
#pragma once

#include "engine/view/renderer.h"

namespace gridlane {

/// Turns the quad on the same object towards each camera. The further a camera is from the direction in which the lamp
/// shines, the smaller or fainter the glow can become. The glow needs a material of its own, because it changes the
/// value "_Opacity".
class LightGlow : public Component, public ISeenByCamera {
    DESCRIBE(LightGlow, Component, m_enable, Size, m_scaleSizeWithAngle, m_scaleOpacityWithAngle, m_dontLookAtCamera,
             m_angleLimit, m_forwardRotationX, m_forwardRotationY)
public:
    bool m_enable = true;
    float Size = 1;  // the quad's scale when the lamp shines with all its strength
    bool m_scaleSizeWithAngle = false;
    bool m_scaleOpacityWithAngle = false;
    bool m_dontLookAtCamera = false;
    float m_angleLimit = 90;
    // The direction in which the lamp shines, in degrees, relative to its parent.
    float m_forwardRotationX = 0;
    float m_forwardRotationY = 0;

    /// Shows or hides the quad.
    void Enable(bool enable);
    void OnSeen(const Camera& camera) override;

protected:
    void OnCreated() override;

private:
    float StrengthSeenFrom(glm::vec3 eye) const;
};

}  // namespace gridlane
