/*
 * Switches the objects of each kind of weather and lists the kinds that are on, which decides
 * whether the camera is enabled.
 */
#include "features/race_view/cameras/vfx_camera.h"

#include "contracts/game/module_table.h"
#include "engine/view/camera.h"

namespace gridlane {

DESCRIBED(VFXCamera)

static const bool s_registered = ModuleTable::Register<VFXCamera>();

void VFXCamera::OnCreated() {
    if (Ref<Camera> camera = Owner().Find<Camera>()) {
        camera->hearsPointer = false;
    }
    // Whatever the scene was saved with, both kinds start switched off, and so does the camera.
    EnableVFX(VFXType::Rain, false);
    EnableVFX(VFXType::Snow, false);
}

void VFXCamera::EnableVFX(VFXType type, bool on) {
    auto show = [&](VFXType kind, const Ref<SceneObject>& effect) {
        if (kind == type && effect) {
            effect->SetActive(on);
        }
    };
    show(VFXType::Rain, m_rainVFX);
    show(VFXType::Rain, m_rainOnCameraVFX);
    show(VFXType::Snow, m_snowVFX);
    show(VFXType::Snow, m_snowOnCameraVFX);
    // Removed first, so switching a kind on twice leaves one entry.
    std::erase(m_activeVFX, type);
    if (on) {
        m_activeVFX.push_back(type);
    }
    if (Ref<Camera> camera = Owner().Find<Camera>()) {
        camera->SetEnabled(!m_activeVFX.empty());
    }
}

}  // namespace gridlane
