// Components that fit the game to the screen that it is held on, for as long as they live.
#pragma once

#include "engine/scene/component.h"
#include "engine/view/display.h"

namespace gridlane {

/// A touch must move the same way on the glass to become a drag, however fine the pixels are.
class AdaptiveEventSystemDragThreshold : public Component {
    DESCRIBE(AdaptiveEventSystemDragThreshold, Component, m_referenceDPI)
protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    int m_referenceDPI = 100;  // that the engine's own threshold is meant for
    int m_thresholdBefore = 0;
};

/// The picture doesn't turn with the device.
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
