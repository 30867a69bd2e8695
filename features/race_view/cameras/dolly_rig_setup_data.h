// What the rig tool saves in a track's template: how it has made the camera's path, and the parts of the rig.
#pragma once

#include "engine/animation/animator.h"
#include "engine/cameras/smooth_path.h"
#include "features/race_view/cameras/dolly_rig_camera_controller.h"

namespace gridlane {

/// Which curve of the track the path of the camera follows.
NAMED_ENUM(TrackDataMode, int, TrackSpline, CameraSpline)

/// Belongs to the same object as the TrackData. The game itself doesn't read it.
class DollyRigSetupData : public Component {
    DESCRIBE(DollyRigSetupData, Component, m_cameraDirection, m_cameraDistance, m_trackDataMode, m_cmSmoothPath,
             m_cmPlayableDirector, m_cmCameraController)
public:
    void SetupCameraData(glm::vec3 direction, float distance, gridlane::TrackDataMode mode);
    glm::vec3 CameraDirection() const { return m_cameraDirection; }
    float CameraDistance() const { return m_cameraDistance; }
    gridlane::TrackDataMode TrackDataMode() const { return m_trackDataMode; }

    /// The animator of a rig is also its director.
    void SetupData(SmoothPath* path, Animator* director, DollyRigCameraController* controller);
    bool CheckMissingData() const { return !m_cmSmoothPath || !m_cmPlayableDirector || !m_cmCameraController; }
    Ref<SmoothPath> CmSmoothPath() const { return m_cmSmoothPath; }
    Ref<Animator> CmPlayableDirector() const { return m_cmPlayableDirector; }
    Ref<DollyRigCameraController> CmCameraController() const { return m_cmCameraController; }

private:
    glm::vec3 m_cameraDirection{0};
    float m_cameraDistance = 0;
    gridlane::TrackDataMode m_trackDataMode = gridlane::TrackDataMode::CameraSpline;
    OptionalRef<SmoothPath> m_cmSmoothPath;
    OptionalRef<Animator> m_cmPlayableDirector;
    OptionalRef<DollyRigCameraController> m_cmCameraController;
};

}  // namespace gridlane
