/*
 * Stores the settings of the path and the parts of the rig in two separate calls. After SetupData
 * with a null part, CheckMissingData returns true.
 */
#include "features/race_view/cameras/dolly_rig_setup_data.h"

namespace gridlane {

DESCRIBED(DollyRigSetupData)

void DollyRigSetupData::SetupCameraData(glm::vec3 direction, float distance, gridlane::TrackDataMode mode) {
    m_cameraDirection = direction;
    m_cameraDistance = distance;
    m_trackDataMode = mode;
}

void DollyRigSetupData::SetupData(SmoothPath* path, Animator* director, DollyRigCameraController* controller) {
    m_cmSmoothPath = path;
    m_cmPlayableDirector = director;
    m_cmCameraController = controller;
}

}  // namespace gridlane
