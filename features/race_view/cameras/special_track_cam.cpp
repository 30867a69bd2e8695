/*
 * Compares the lead and the gap between the cars with the camera's limits in each late frame, once
 * a race view is found. SetTakenOver gets the outcome, and passes it on to the other cameras, the
 * screen and the race's speed only when it changes. PanTowards then turns an active camera,
 * measuring from the rotation kept on the first frame.
 */
#include "features/race_view/cameras/special_track_cam.h"

#include "features/race_view/challenge_renderer.h"
#include "foundation/maths/directions.h"

namespace gridlane {

DESCRIBED(SpecialTrackCam)

void SpecialTrackCam::OnFirstFrame() {
    m_startRotation = GetTransform().Rotation();
    m_raceView = Scene::Find<ChallengeRenderer>(Inactive::Skip);
}

void SpecialTrackCam::OnLateFrame() {
    if (!m_raceView) {
        return;
    }
    float lead = m_raceView->MaxCarDist();
    float gap = m_raceView->CarSeparation();
    bool isOnStretch = lead >= m_triggerOnDist && (m_triggerOffDist == 0 || lead < m_triggerOffDist);
    bool areClose = (m_maxCarSeparation == 0 || gap < m_maxCarSeparation) && gap >= m_minCarSeparation;
    // The gap counts only for taking over. Once active, the camera stays until the lead leaves the
    // stretch, so a wavering gap can't make the view flicker.
    SetTakenOver(isOnStretch && (m_isActive || areClose));
    if (m_isActive && m_panToFollowPlayer) {
        PanTowards(m_raceView->PlayerMarkerPosition() + m_lookAtOffset);
    }
}

void SpecialTrackCam::SetTakenOver(bool isActive) {
    Ref<Camera> camera = Owner().Find<Camera>();
    camera->SetEnabled(isActive);
    // OnCreated gets here before m_raceView is set, and returns because the state is unchanged.
    if (std::exchange(m_isActive, isActive) == isActive) {
        return;
    }
    const TrackCamera& trackCamera = m_raceView->GetTrackCamera();
    Ref<Camera> ofRig = trackCamera.Brain() ? trackCamera.Brain()->OutputCamera() : nullptr;
    for (const Ref<Camera>& other : {trackCamera.GetCamera(), trackCamera.HologramCamera(), ofRig}) {
        if (other) {
            other->SetEnabled(!isActive);
        }
    }
    if (isActive) {
        m_raceScenarioScreen = Scene::Find<IRaceScreen>(Inactive::Skip);
    }
    if (m_raceScenarioScreen) {
        m_raceScenarioScreen->SetActiveCamera(isActive ? camera : nullptr);
    }
    if (m_isSlowMotionCam) {
        float speed = isActive ? m_slowMotionMultiplier : 1;
        m_raceView->SetSlowMotionMultiplier(speed);
        if (m_raceScenarioScreen) {
            m_raceScenarioScreen->SetSlowMotionMultiplier(speed);
        }
    }
}

void SpecialTrackCam::PanTowards(glm::vec3 aim) const {
    glm::quat look = RotationTowards(DirectionOf(aim - GetTransform().Position()));
    // Opposite quaternions are the same rotation, hence abs; min keeps rounding from taking acos
    // out of its domain.
    float angle = glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(m_startRotation, look)), 1.f)));
    // With a limit of 10 degrees, an aim 40 degrees off gets a quarter of the turn.
    GetTransform().SetRotation(angle > m_maxPanAngle ? Blend(m_startRotation, look, m_maxPanAngle / angle) : look);
}

}  // namespace gridlane
