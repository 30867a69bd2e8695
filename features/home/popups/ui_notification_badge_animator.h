// Lets a badge that calls for the player pulse.
#pragma once

#include "engine/animation/curve.h"
#include "engine/scene/component.h"
#include "engine/view/material.h"

namespace gridlane {

/// Each curve goes on over the seconds of one cycle and sets a value of the material, which all badges may share.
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
    float m_duration = 3;  // seconds
    std::shared_ptr<Material> m_notificationMaterial;
};

}  // namespace gridlane
