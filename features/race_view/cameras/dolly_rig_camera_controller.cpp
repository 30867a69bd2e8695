/*
 * Gathers the cameras and dollies below the rig when it is created, and switches a rig that has a
 * brain off until SetCamerasEnabled turns it on. UpdateCamera passes the same share of the race to
 * the director and the dollies, which keeps them in step.
 */
#include "features/race_view/cameras/dolly_rig_camera_controller.h"

namespace gridlane {

DESCRIBED(DollyRigCameraController)

void DollyRigCameraController::OnCreated() {
    FindCameras();
    SetCamerasEnabled(false);
}

void DollyRigCameraController::FindCameras() {
    m_dollyRigVirtualCameras = Owner().FindAllBelow<VirtualCamera>(Inactive::Include);
    m_trackedDollys = Owner().FindAllBelow<TrackedDolly>(Inactive::Include);
}

void DollyRigCameraController::SetCamerasEnabled(bool enabled) const {
    // A rig without a brain is left as it is, cameras and director included.
    if (!m_brain) {
        return;
    }
    m_brain->SetEnabled(enabled);
    m_brain->Owner().Parent()->SetActive(enabled);
    if (m_playableDirector) {
        m_playableDirector->SetEnabled(enabled);
    }
    for (const Ref<VirtualCamera>& camera : m_dollyRigVirtualCameras) {
        camera->SetEnabled(enabled);
    }
}

void DollyRigCameraController::SetupPlayback() const {
    if (m_brain) {
        m_brain->SetEnabled(true);
    }
    UpdateCamera(0);
}

void DollyRigCameraController::UpdateCamera(float trackPercentage) const {
    if (m_playableDirector) {
        // Halfway through the race, 0.5 * 1000 / 60 shows the state at about 8.33 seconds.
        m_playableDirector->ShowAt("Race", trackPercentage * kFrameAmountForDirector / kPlayableDirectorFPS);
    }
    for (const Ref<TrackedDolly>& dolly : m_trackedDollys) {
        dolly->position = trackPercentage;
    }
}

void DollyRigCameraController::SetupTrackers(bool isPlayerCar, SceneObject& car) const {
    // In the shared group, the player's car is target 0 and the opponent's is target 1.
    m_targetGroup->targets.at(isPlayerCar ? 0 : 1).object = car;
    (isPlayerCar ? m_targetGroupPlayer : m_targetGroupOpponent)->targets.at(0).object = car;
}

}  // namespace gridlane
