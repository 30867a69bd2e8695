// Makes the camera of a rig show a wider area when the distance between the cars grows.
#pragma once

#include "engine/cameras/virtual_camera.h"
#include "features/race_view/tracks/track_data.h"

namespace gridlane {

/// Sets the radius of the first target in the target group on the same object.
class FollowTargetRadiusController : public Component {
    DESCRIBE(FollowTargetRadiusController, Component, m_trackData, m_pathVirtualCamera, m_minRadius, m_maxRadius,
             m_maxCurve, m_multiplier)
public:
    OptionalRef<TrackData> m_trackData;  // none means that of the track it belongs to
    OptionalRef<VirtualCamera> m_pathVirtualCamera;
    float m_minRadius = 5;
    float m_maxRadius = 30;
    Curve m_maxCurve = Curve::Constant(1);  // scales m_maxRadius along the camera's path
    float m_multiplier = 0.5f;              // how much the radius grows for each metre between the cars

    float GetRadius() const;

protected:
    void OnCreated() override;
    void OnFrame() override { m_targetGroup->targets.at(0).radius = GetRadius(); }

private:
    Ref<TargetGroup> m_targetGroup;
    Ref<TrackedDolly> m_trackedDolly;
};

}  // namespace gridlane
