// Shows the prizes that fly to the top bar in front of a popup.
#pragma once

#include "engine/scene/component.h"
#include "engine/view/camera.h"

namespace gridlane {

class ScreenCameras;

/// Its template "PopupEffectsCamera" must be a child of the popup. The camera has the position of the screens' cameras.
class PopupEffectsCamera : public Component {
    DESCRIBE(PopupEffectsCamera, Component, m_camera, m_screenCameras)
protected:
    void OnLateFrame() override;

private:
    Ref<Camera> m_camera;
    Use<ScreenCameras> m_screenCameras;
};

}  // namespace gridlane
