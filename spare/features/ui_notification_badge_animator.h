// Makes a badge pulse, so that the player notices it.
#pragma once

#include "engine/animation/curve.h"
#include "engine/scene/component.h"
#include "engine/view/material.h"

namespace gridlane {

/// Each curve describes one value of the material over a cycle. All badges may share the material.
class UINotificationBadgeAnimator : public Component {
    DESCRIBE(UINotificationBadgeAnimator, Component, m_pipScale, m_bloomScaleA, m_bloomOpacityA, m_bloomScaleB,
             m_bloomOpacityB, m_ringScale, m_ringThickness, m_duration, m_notificationMaterial)
protected:
    void OnLateFrame() override;

private:
    Curve m_pipScale;
    Curve m_bloomScaleA;
    Curve m_bloomOpacityA;
    Curve m_bloomScaleB;
    Curve m_bloomOpacityB;
    Curve m_ringScale;
    Curve m_ringThickness;
    float m_duration = 3;  // in seconds
    std::shared_ptr<Material> m_notificationMaterial;
};

}  // namespace gridlane
