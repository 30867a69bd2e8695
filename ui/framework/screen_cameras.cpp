/*
 * Switches the interface's cameras and changes their field of view for a time, skipping those that
 * are missing. The popups' camera starts switched off.
 */
#include "ui/framework/screen_cameras.h"

namespace gridlane {

DESCRIBED(ScreenCameras)

void ScreenCameras::OnCreated() {
    if (m_popupLayers) {
        m_popupLayers->SetEnabled(false);
    }
}

void ScreenCameras::EnableAll(bool enable) {
    for (const Ref<Camera>& camera : {m_rearLayers, m_rearVFX, m_frontLayers, m_frontVFX}) {
        if (camera) {
            camera->SetEnabled(enable);
        }
    }
}

void ScreenCameras::SetFieldOfView(float desiredHorizontalFieldOfView) {
    // Read once before the loop. Inside it, the first saved camera would already make the list
    // non-empty, and the others wouldn't be saved.
    bool isChangedAlready = !m_savedFieldsOfView.empty();
    for (const Ref<Camera>& camera : {m_rearLayers, m_rearVFX, m_frontLayers, m_frontVFX, m_popupLayers}) {
        if (!camera) {
            continue;
        }
        if (!isChangedAlready) {
            m_savedFieldsOfView.push_back({camera, camera->fieldOfView});
        }
        // A desired 90 at an aspect of 1.5 gives 60.
        camera->fieldOfView = desiredHorizontalFieldOfView / camera->Aspect();
    }
}

void ScreenCameras::RestoreFieldOfView() {
    // Emptying the list lets the next change save afresh.
    for (const SavedFieldOfView& saved : std::exchange(m_savedFieldsOfView, {})) {
        if (saved.camera) {
            saved.camera->fieldOfView = saved.fieldOfView;
        }
    }
}

}  // namespace gridlane
