// For devices that can be turned.
#pragma once

#include "engine/scene/component.h"
#include "engine/view/display.h"

namespace gridlane {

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
