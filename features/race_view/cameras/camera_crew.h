// Sets up a track's cameras along its road, so that no template has to know where that leads.
#pragma once

#include "engine/cameras/smooth_path.h"
#include "features/race_view/cameras/special_track_cam.h"
#include "features/race_view/scenery/road.h"

namespace gridlane {

/// Stands after the Road of a track's template, and works when it is created. Places are given as the road sees them:
/// x metres to the right of its middle, y above it, z along it. Above the road and two metres beside it, up to a height
/// of six, nothing is ever in a camera's way.
class CameraCrew : public Component {
    DESCRIBE(CameraCrew, Component, m_overview, m_overviewAim, m_follow, m_aim, m_rails, m_finishCamera, m_finishPlace)
public:
    /// A path of a rig, in the middle of the road: as long as the track, but shifted along it.
    struct Rail {
        Ref<SmoothPath> path{};
        float ahead = 0;
        MEMBERS(Rail, path, ahead)
    };

protected:
    void OnCreated() override;

private:
    glm::vec3 InWorld(glm::vec3 place, float from = 0) const;
    void LayCameraCurve(TrackData& track) const;
    void LayRail(const Rail& rail) const;
    void PlaceFinishCamera() const;

    // From the start line.
    glm::vec3 m_overview{-32, 42, -55};
    glm::vec3 m_overviewAim{0, 0, 45};
    // From the player's metre of the road; the camera's place changes with the share of the track that is covered.
    std::vector<CurveKey<glm::vec3>> m_follow{{0, {0, 4, -13}}};
    glm::vec3 m_aim{0, 1.2f, 1};
    std::vector<Rail> m_rails;
    // Its place and its stretch count from the finish line.
    OptionalRef<SpecialTrackCam> m_finishCamera;
    glm::vec3 m_finishPlace{-8, 1.5f, 8};

    Ref<Road> m_road;
};

}  // namespace gridlane
