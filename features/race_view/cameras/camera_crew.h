// Places the cameras of a track along its road, so that templates don't need to know where the road leads.
#pragma once

#include "engine/cameras/smooth_path.h"
#include "features/race_view/cameras/camera_plan.h"
#include "features/race_view/cameras/special_track_cam.h"
#include "features/race_view/scenery/road.h"

namespace gridlane {

/// In a track's template it comes after the Road, and places the cameras when it is created. Positions are relative to
/// the road: x is in metres to the right of its middle, y above it, z along it. Up to two metres beside the road and
/// six metres above it, nothing ever blocks a camera's view.
class CameraCrew : public Component {
    DESCRIBE(CameraCrew, Component, m_plan, m_overview, m_overviewAim, m_follow, m_aim, m_rails, m_finishCamera,
             m_finishPlace)
public:
    /// The path of a camera rig. It follows the middle of the road and is as long as the track, but shifted along it.
    struct Rail {
        Ref<SmoothPath> path{};
        float ahead = 0;
        MEMBERS(Rail, path, ahead)
    };

    const std::vector<CameraPlan::Place>& Places() const { return m_plan->places; }
    Ref<SpecialTrackCam> FinishCamera() const { return m_finishCamera; }
    glm::vec3 InWorld(glm::vec3 place, float from = 0) const;
    glm::vec3 AtRoadside(const CameraPlan::Place& place) const;
    /// How far along the road a place is, also before the start and beyond the finish.
    float AlongOf(glm::vec3 place) const { return m_road->GetCourse().NearestTo(OnMap(place)).along; }

protected:
    void OnCreated() override;

private:
    void LayCameraCurve(TrackData& track) const;
    void LayRail(const Rail& rail) const;
    void PlaceFinishCamera() const;

    std::shared_ptr<CameraPlan> m_plan;
    // Relative to the start line.
    glm::vec3 m_overview{-32, 42, -55};
    glm::vec3 m_overviewAim{0, 0, 45};
    // Relative to the player's place on the road. The camera's place also depends on how much of the track is done.
    std::vector<CurveKey<glm::vec3>> m_follow{{0, {0, 4, -13}}};
    glm::vec3 m_aim{0, 1.2f, 1};
    std::vector<Rail> m_rails;
    // Relative to the finish line, like the stretch on which this camera is active.
    OptionalRef<SpecialTrackCam> m_finishCamera;
    glm::vec3 m_finishPlace{-8, 1.5f, 8};

    Ref<Road> m_road;
};

}  // namespace gridlane
