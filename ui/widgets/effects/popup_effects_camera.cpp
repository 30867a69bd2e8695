/*
 * Gives its camera the view of the front effects camera in each late frame.
 */
#include "ui/widgets/effects/popup_effects_camera.h"

#include "ui/framework/screen_cameras.h"

namespace gridlane {

DESCRIBED(PopupEffectsCamera)

void PopupEffectsCamera::OnLateFrame() {
    m_camera->SetView(m_screenCameras->FrontVFX()->View());
}

}  // namespace gridlane
