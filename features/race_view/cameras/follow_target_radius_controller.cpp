/*
 * Turns the distance between the cars into the radius that OnFrame sets. OnCreated finds the three
 * parts that this needs, or removes the component.
 */
#include "features/race_view/cameras/follow_target_radius_controller.h"

namespace gridlane {

DESCRIBED(FollowTargetRadiusController)

void FollowTargetRadiusController::OnCreated() {
    if (!m_trackData) {
        m_trackData = Owner().FindAbove<TrackData>(Inactive::Include).Get();
    }
    m_targetGroup = Owner().Find<TargetGroup>();
    m_trackedDolly = m_pathVirtualCamera ? m_pathVirtualCamera->Owner().Find<TrackedDolly>() : nullptr;
    if (!m_trackData || !m_targetGroup || !m_trackedDolly) {
        SetEnabled(false);
        Destroy();
    }
}

float FollowTargetRadiusController::GetRadius() const {
    float distance = glm::distance(m_trackData->m_player->GetTransform().Position(),
                                   m_trackData->m_opponent->GetTransform().Position());
    // With the defaults, cars 20 metres apart give 5 + 20 * 0.5 = 15, and at 80 metres the result
    // of 45 is cut to 30.
    float radius = m_minRadius + distance * m_multiplier;
    return radius < m_minRadius ? m_minRadius : std::min(radius, m_maxCurve.At(m_trackedDolly->position) * m_maxRadius);
}

}  // namespace gridlane
