// Components that adapt the game to the device's screen for as long as they exist.
#pragma once

#include "engine/scene/component.h"
#include "engine/view/display.h"

namespace gridlane {

/// Makes sure that a touch must always move by the same distance on the glass to become a drag, whatever the size of
/// the pixels.
class AdaptiveEventSystemDragThreshold : public Component {
    DESCRIBE(AdaptiveEventSystemDragThreshold, Component, m_referenceDPI)
protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    int m_referenceDPI = 100;  // the resolution for which the engine's own threshold was chosen
    int m_thresholdBefore = 0;
};

/// Prevents the picture from turning with the device.
class OrientationEnforcer : public Component {
    DESCRIBE(OrientationEnforcer, Component)
protected:
    void OnCreated() override { m_orientationToEnforce = Display::Orientation(); }
    void OnFrame() override { Display::SetOrientation(m_orientationToEnforce); }
    void OnDestroyed() override { Display::SetOrientation(ScreenOrientation::AutoRotation); }

private:
    ScreenOrientation m_orientationToEnforce = ScreenOrientation::LandscapeLeft;
};

}  // namespace gridlane
