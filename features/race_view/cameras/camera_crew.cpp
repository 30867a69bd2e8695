#include "features/race_view/cameras/camera_crew.h"

#include "features/race_view/tracks/track_data.h"

namespace gridlane {

DESCRIBED(CameraCrew)

void CameraCrew::OnCreated() {
    m_road = Owner().Find<Road>();
    TrackData& track = *Owner().Find<TrackData>();
    track.m_cameraEstablishingTransform->SetPosition(InWorld(m_overview));
    track.m_cameraEstablishingTransform->LookAt(InWorld(m_overviewAim));
    if (!track.m_cameraSpline) {
        LayCameraCurve(track);
    }
    for (const Rail& rail : m_rails) {
        if (rail.path->Waypoints().empty()) {  // otherwise the path comes from the rig tool
            LayRail(rail);
        }
    }
    if (m_finishCamera) {
        PlaceFinishCamera();
    }
}

/// The place is averaged over several metres of the road. Otherwise a camera would tremble with each point of the
/// curve, and jerk at the beginning of a bend.
glm::vec3 CameraCrew::InWorld(glm::vec3 place, float from) const {
    constexpr float kReach = 6;
    glm::vec3 sum(0);
    for (float offset = 1 - kReach; offset < kReach; ++offset) {
        sum += m_road->GetCourse().At(from + place.z + offset, place.x) * (kReach - std::abs(offset));
    }
    return sum / (kReach * kReach) + glm::vec3(0, place.y, 0);
}

glm::vec3 CameraCrew::AtRoadside(const CameraPlan::Place& place) const {
    float across = place.beside + std::copysign(m_road->GetCourse().HalfWidth(), place.beside);
    return InWorld(glm::vec3(across, place.above, place.along));
}

void CameraCrew::LayCameraCurve(TrackData& track) const {
    const float finish = m_road->GetCourse().Finish();
    const float last = finish + 3;  // the last step of a race ends a little past the line
    std::vector<SplinePoint> points;
    track.m_splineMappingCurve = track.m_cameraPitchCurve = track.m_cameraYawCurve = {};
    glm::vec3 lastAngles(0);
    glm::vec3 turned(0);
    float length = 0;
    for (float metre = 0; metre <= last; ++metre) {
        float share = metre / finish;
        // The race view moves a camera sideways from its curve as it moves the player's car from the track's, so the
        // curve is shifted.
        glm::vec3 place = ValueAt(m_follow, share);
        glm::vec3 onCurve = InWorld(place + glm::vec3(track.m_markerSeparation, 0, 0), metre);
        glm::vec3 angles = AnglesFromRotation(RotationTowards(InWorld(m_aim, metre) - InWorld(place, metre)));
        if (points.empty()) {
            track.m_cameraRaceStartTransform->SetAngles(angles);
        } else {
            length += glm::distance(points.back().m_pos, onCurve);
            turned += glm::mod(angles - lastAngles + 180.f, 360.f) - 180.f;
        }
        lastAngles = angles;
        points.emplace_back().m_pos = onCurve;
        track.m_splineMappingCurve.keys.push_back({share, length / last});
        track.m_cameraPitchCurve.keys.push_back({share, turned.x});
        track.m_cameraYawCurve.keys.push_back({share, turned.y});
    }
    track.m_cameraSpline = std::make_shared<ChallengeDataSpline>(std::move(points));
    track.m_useSplineMappingCurve = true;
}

void CameraCrew::LayRail(const Rail& rail) const {
    const Course& course = m_road->GetCourse();
    const float length = course.Finish() + 1;
    const float pieces = std::ceil(length / 5);
    std::vector<SmoothPath::Waypoint> waypoints;
    for (float piece = 0; piece <= pieces; ++piece) {
        // Not smoothed, because that would shorten the bends, and in each the camera would get closer to the car.
        waypoints.push_back({.position = course.At(rail.ahead + length * piece / pieces)});
    }
    rail.path->SetWaypoints(std::move(waypoints));
}

void CameraCrew::PlaceFinishCamera() const {
    const float finish = m_road->GetCourse().Finish();
    m_finishCamera->m_triggerOnDist += finish;
    m_finishCamera->GetTransform().SetPosition(InWorld(m_finishPlace, finish));
    m_finishCamera->GetTransform().LookAt(InWorld({0, 1, 0}, finish));
}

}  // namespace gridlane
