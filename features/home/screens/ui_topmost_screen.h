// The base of screens that lie above everything else.
#pragma once

#include "ui/framework/screen_base.h"

namespace gridlane {

class ITutorialManager;
class ScreenCameras;

/// Such a screen is always there, and the player never switches to it. It takes its place anew whenever popups come or
/// go while it shows something.
class UITopmostScreen : public ScreenBase {
    DESCRIBE(UITopmostScreen, ScreenBase, m_tutorialManager, m_screenCameras)
public:
    int SortingOrder() const override { return ScreenLayers::NetworkRequest; }
    float CameraPlaneDistance() const override { return ScreenBase::CameraPlaneDistance() * 0.5f; }

protected:
    /// Puts the screen above all popups that are open now.
    void LieAbovePopups();

    Use<ITutorialManager> m_tutorialManager;

private:
    Use<ScreenCameras> m_screenCameras;
};

}  // namespace gridlane
