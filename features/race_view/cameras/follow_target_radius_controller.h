// Widens what a rig's camera keeps in view as the cars draw apart.
#pragma once

#include "engine/cameras/virtual_camera.h"
#include "features/race_view/tracks/track_data.h"

namespace gridlane {

/// Beside a target group, whose first target it gives its radius.
class FollowTargetRadiusController : public Component {
    DESCRIBE(FollowTargetRadiusController, Component, m_trackData, m_pathVirtualCamera, m_minRadius, m_maxRadius,
             m_maxCurve, m_multiplier)
public:
    OptionalRef<TrackData> m_trackData;  // none: that of the track above it
    OptionalRef<VirtualCamera> m_pathVirtualCamera;
    float m_minRadius = 5;
    float m_maxRadius = 30;
    Curve m_maxCurve = Curve::Constant(1);  // a factor of the greatest radius, along the camera's path
    float m_multiplier = 0.5f;              // radius for each metre between the cars

    float GetRadius() const;

protected:
    void OnCreated() override;
    void OnFrame() override { m_targetGroup->targets.at(0).radius = GetRadius(); }

private:
    Ref<TargetGroup> m_targetGroup;
    Ref<TrackedDolly> m_trackedDolly;
};

}  // namespace gridlane
