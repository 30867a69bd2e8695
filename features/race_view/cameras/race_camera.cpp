/*
 * Moves the track's camera from the establishing view to the start and then along the race.
 * FlyToTheStart must end before UpdateCamera is used, because the angles it stores are the base
 * for the pitch and yaw curves. Unless a rig is in use, PlaceFor finds the point on the camera's
 * curve that belongs to the player's distance, and BackAwayOrComeIn sets how far behind it the
 * camera stays. MappedPlaceFor also records its positions, which WriteRecordedCurve saves and
 * ResetTrackCameraState discards.
 */
#include "features/race_view/cameras/race_camera.h"

#include "contracts/game/game.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/file.h"
#include "features/match_flow/screens/ui_race_scenario_intro_screen.h"
#include "foundation/maths/curve_utils.h"
#include "platform/data_folder.h"

namespace gridlane {

namespace {

bool ComesFromTheIntroduction() {
    Ref<IScreenManager> screens = Game::Exists() ? Game::Find<IScreenManager>() : nullptr;
    Ref<ScreenBase> top = screens ? screens->TopScreen() : nullptr;
    return top && top->PrevScreen().As<UIRaceScenarioIntroScreen>();
}

/// A range of points on the track's curve, with the matching range on the camera's curve.
struct Stretch {
    int trackStart = 0;
    int cameraStart = 0;
    int trackEnd = 0;
    int cameraEnd = 0;
    int next = -1;  // the point of the camera's curve towards which it moves at the end
};

/// The mapping that has the point `node`. Between two mappings, the gap; after the last one, the rest of the track.
Stretch StretchAt(int node, const std::vector<TrackData::SplineMapping>& mappings, Stretch whole) {
    // The mappings must be in ascending order. If track points 10 to 19 map to 5 to 9, and 30 to
    // 39 map to 20 to 24, point 25 lies in the gap: track 20 to 29, camera 10 to 19, moving
    // towards camera point 20.
    for (const auto& [trackMin, trackMax, cameraMin, cameraMax] : mappings) {
        if (node < trackMin) {
            return {whole.trackStart, whole.cameraStart, trackMin - 1, cameraMin - 1, cameraMin};
        }
        if (node <= trackMax) {
            return {trackMin, cameraMin, trackMax, cameraMax, cameraMax};
        }
        whole.trackStart = trackMax + 1;
        whole.cameraStart = cameraMax + 1;
    }
    return whole;
}

}  // namespace

RaceCamera::RaceCamera(const Ref<TrackCamera>& camera, const LoadedTrack& track, const Playback& playback)
    : m_camera(camera), m_track(track), m_playback(playback) {
    m_cameraDollyDistanceAverager.RequiresNumSamples(true);
}

void RaceCamera::ShowEstablishingView() const {
    ShowOnTheWayToTheStart(0);
    m_camera->GetCamera()->GetTransform().SetLocalPosition({0, 0, 0});
    m_camera->GetCamera()->GetTransform().SetLocalAngles({0, 0, 0});
}

void RaceCamera::ShowOnTheWayToTheStart(float share) const {
    const TrackData& track = *m_track.Data();
    const Transform& from = *track.m_cameraEstablishingTransform;
    const Transform& to = *track.m_cameraRaceStartTransform;
    m_camera->GetCamera()->fieldOfView =
        glm::mix(track.m_cameraEstablishingFieldOfView, track.m_cameraRaceStartFieldOfView, share);
    m_camera->Dolly().SetPosition(glm::mix(from.Position(), to.Position(), share));
    m_camera->Dolly().SetRotation(glm::slerp(from.Rotation(), to.Rotation(), share));
}

void RaceCamera::ResetTrackCameraState() {
    m_cameraDollyDistance = 0;
    m_cameraDollyDistanceAverager.Reset();
    m_normalizedCamPosition.clear();
    m_camera->SetDollyRigSmoothPath();
}

Routine RaceCamera::FlyToTheStart() {
    if (const TrackLine* line = m_track.CameraLine()) {
        // The flight has to end where the camera's curve begins, or the camera could jump at the
        // first update.
        m_track.Data()->m_cameraRaceStartTransform->SetPosition(line->CalculateLerpedSplinePosition(0, Racer::Player));
    }
    // Zero seconds make the share 1 at once, so the loop shows the start and ends without waiting.
    double seconds = ComesFromTheIntroduction() ? 0 : m_track.Data()->m_cameraEstablishingToRaceStartTransitionTime;
    // The track's data is tested again after each wait, because the track may be gone by then.
    for (double start = Clock::RealTime(); m_track.Data();) {
        double share = seconds > 0 ? std::min((Clock::RealTime() - start) / seconds, 1.0) : 1;
        ShowOnTheWayToTheStart(CurveUtils::SineInOut(static_cast<float>(share)));
        if (share == 1) {
            break;
        }
        AWAIT(NextFrame);
    }
    m_defaultCameraEuler = m_camera->Dolly().Angles();
}

void RaceCamera::UpdateCamera(float currentTime, float playerDistance, float carSeparation) {
    float finish = m_playback.GraphsOf(Racer::Player).FinishTime();
    // Outside the race, the camera keeps its last view.
    if (currentTime < 0 || currentTime > finish) {
        return;
    }
    const TrackData& track = *m_track.Data();
    auto points = static_cast<float>(m_track.Line()->PointCount());
    playerDistance = std::min(playerDistance, std::max(points, static_cast<float>(m_track.CameraLine()->PointCount())));
    if (m_camera->IsUsingDollyRig()) {
        m_camera->UpdateTrackedDollyPathPosition(std::clamp(playerDistance / points, 0.f, 1.f));
        return;
    }
    Transform& dolly = m_camera->Dolly();
    // The dolly is turned first, because its forward direction is used below to back away.
    if (track.m_useSplineMappingCurve) {
        float share = playerDistance / m_track.Line()->LastPoint();
        dolly.SetAngles(m_defaultCameraEuler +
                        glm::vec3(track.m_cameraPitchCurve.At(share), track.m_cameraYawCurve.At(share), 0));
    }
    // Compares time, not distance: with 0.9 and a finish after 10 seconds, the camera comes in
    // after 9.
    BackAwayOrComeIn(currentTime > finish * track.m_cameraDollyInAtRaceDistance, carSeparation);
    // A place that isn't a number is dropped, and the dolly stays where it was.
    if (glm::vec3 place = PlaceFor(playerDistance) - dolly.Forward() * m_cameraDollyDistance; !std::isnan(place.x)) {
        dolly.SetPosition(place);
    }
}

glm::vec3 RaceCamera::PlaceFor(float playerDistance) {
    const TrackData& track = *m_track.Data();
    if (track.m_useSplineMappings && !track.m_splineMappings.empty()) {
        return MappedPlaceFor(playerDistance);
    }
    // Both curves are followed at the same share unless the mapping curve changes it: a share of
    // 0.5 mapped to 0.6 gives point 180 of a camera curve whose last point is 300.
    float share = playerDistance / m_track.Line()->LastPoint();
    share = track.m_useSplineMappingCurve ? track.m_splineMappingCurve.At(share) : share;
    return m_track.CameraLine()->CalculateLerpedSplinePosition(share * m_track.CameraLine()->LastPoint(),
                                                               Racer::Player);
}

glm::vec3 RaceCamera::MappedPlaceFor(float playerDistance) {
    constexpr int kEasingMetres = 40;
    const TrackLine& line = *m_track.Line();
    const TrackLine& cameraLine = *m_track.CameraLine();
    Stretch stretch = StretchAt(line.GetNodeIndexFromPosition(playerDistance), m_track.Data()->m_splineMappings,
                                {.trackEnd = line.PointCount() - 1, .cameraEnd = cameraLine.PointCount() - 1});
    // At least 1, so that a mapping of a single point doesn't lead to a division by zero.
    int metres = std::max(stretch.trackEnd - stretch.trackStart, 1);
    int cameraMetres = std::min(stretch.cameraEnd + 1, cameraLine.PointCount() - 1) - stretch.cameraStart;
    // For track 10 to 19 and camera 5 to 9 on a longer curve, distance 14.5 gives 4.5 / 9 * 5 =
    // 2.5, which is camera position 7.5.
    float offset = (playerDistance - stretch.trackStart) / metres * cameraMetres;
    glm::vec3 place = cameraLine.CalculateLerpedSplinePosition(offset, Racer::Player, stretch.cameraStart);
    m_normalizedCamPosition.emplace_back(playerDistance / line.LastPoint(),
                                         (offset + stretch.cameraStart) / cameraLine.LastPoint());
    if (stretch.next >= 1) {
        int span = std::min(metres, kEasingMetres);
        // Over the last 40 metres of a stretch, or all of a shorter one, the camera is drawn
        // towards the next point. Squaring makes this begin gently: halfway through, it has come a
        // quarter of the way.
        float share = std::clamp((playerDistance - (stretch.trackEnd - span)) / span, 0.f, 1.f);
        place =
            glm::mix(place, cameraLine.CalculateLerpedSplinePosition(0, Racer::Player, stretch.next), share * share);
    }
    return place;
}

void RaceCamera::BackAwayOrComeIn(bool isNearFinish, float carSeparation) {
    const TrackData& track = *m_track.Data();
    float target = 0;
    if (!isNearFinish) {
        float span = track.m_maxCarSeparationDistance - track.m_minCarSeparationDistance;
        // A span of zero or less counts as the full distance, which also avoids a division by
        // zero.
        float share = span > 0 ? std::min(carSeparation / span, 1.f) : 1;
        m_cameraDollyDistanceAverager.AddSample(share * track.m_cameraMaxDollyDistance);
        target = m_cameraDollyDistanceAverager.Value();
    }
    // The time of the frame is used twice. The speeds in the tracks' data are chosen accordingly.
    float passed = Clock::FrameTime();
    float next =
        target > m_cameraDollyDistance
            ? std::min(m_cameraDollyDistance + track.m_cameraDollyOutSpeed * passed, track.m_cameraMaxDollyDistance)
            : std::max(m_cameraDollyDistance - track.m_cameraDollyInSpeed * passed, 0.f);
    // From 2, with an out speed of 60, a limit of 10 and a frame of 0.1 seconds, next is 8 and the
    // distance becomes 2.6.
    m_cameraDollyDistance += (next - m_cameraDollyDistance) * std::clamp(passed, 0.f, 1.f);
}

/// The file has the version of the format in 16 bits, the number of entries in 32, and then two floats for each entry.
void RaceCamera::WriteRecordedCurve() const {
    // The values are copied as they lie in memory, so the machine's byte order becomes that of the
    // file.
    static_assert(std::endian::native == std::endian::little);
    if (m_normalizedCamPosition.empty()) {
        return;
    }
    std::string bytes;
    auto add = [&](auto value) { bytes.append(reinterpret_cast<const char*>(&value), sizeof value); };
    // Added one by one, which leaves no padding between them: three entries make 2 + 4 + 3 * 8 =
    // 30 bytes.
    add(uint16_t{1});
    add(static_cast<int32_t>(m_normalizedCamPosition.size()));
    std::ranges::for_each(m_normalizedCamPosition, add);
    std::filesystem::create_directories(DataFolder::Path() / "Tmp");
    File::Write(DataFolder::Path() / "Tmp/curveData.txt", bytes);
}

}  // namespace gridlane
