// Lets the prizes that fly to the top bar be seen in front of a popup.
#pragma once

#include "engine/scene/component.h"
#include "engine/view/camera.h"

namespace gridlane {

class ScreenCameras;

/// The template "PopupEffectsCamera", as a child of the popup. It looks from where the screens' cameras look.
class PopupEffectsCamera : public Component {
    DESCRIBE(PopupEffectsCamera, Component, m_camera, m_screenCameras)
protected:
    void OnLateFrame() override;

private:
    Ref<Camera> m_camera;
    Use<ScreenCameras> m_screenCameras;
};

}  // namespace gridlane
