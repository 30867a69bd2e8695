/*
 * Turns a curve of the track into the waypoints on which its rig carries the camera, and draws a
 * preview of them. FindTrackData has to pick the track before LoadCmSetupData can find the rig's
 * record and take over its settings; SetUp then samples the curve and replaces the waypoints. The
 * track, the record and the settings are shared by nearly all methods. Path() is derived from the
 * record, so it is null until a rig has been found. The outcome of the last step is kept in
 * m_currentStatus.
 */
#include "tools/authoring/camera_rig/dolly_rig_camera_setup.h"

#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/scene/scene.h"
#include "features/race_view/cameras/follow_target_radius_controller.h"
#include "foundation/log/debug_utils.h"
#include "foundation/maths/cubic_spline.h"

namespace gridlane {

DESCRIBED(DollyRigCameraSetup)

namespace {

// Normalizing a vector of length 0 would divide by zero and spread NaN into the waypoints. With a
// zero direction, the path simply lies on the curve, whatever the distance.
glm::vec3 UnitOrZero(glm::vec3 vector) {
    return glm::length(vector) < 0.00001f ? glm::vec3(0) : glm::normalize(vector);
}

/// None if the curve has no length.
std::optional<CubicSpline> CurveThrough(const ChallengeDataSpline& spline) {
    std::vector<glm::vec3> places;
    for (const SplinePoint& point : spline.SplinePoints()) {
        // Drops a point that repeats the one before it, since it would add a piece without length.
        // Only neighbours are compared, so A, A, B, A becomes A, B, A and a curve may return to an
        // earlier place.
        if (places.empty() || places.back() != point.m_pos) {
            places.push_back(point.m_pos);
        }
    }
    return places.size() < 2 ? std::nullopt : std::optional(CubicSpline(places, false));
}

/// The point at that distance along the curve, which continues straight beyond its ends.
glm::vec3 PointAt(const CubicSpline& curve, float distance) {
    constexpr float kTangent = 0.1f;
    float onCurve = std::clamp(distance, 0.f, curve.Dist());
    glm::vec3 point = curve.GetSplinePoint(onCurve);
    // The exact comparison is sound, because std::clamp returns a value within the range
    // unchanged.
    if (distance == onCurve) {
        return point;
    }
    // Takes the direction at the nearer end from a point 0.1 m further in. On a curve of 100 m, a
    // distance of 105 gives the end point plus 5 m along the line from 99.9 to 100; a distance of
    // -5 leads backwards from the start in the same way.
    glm::vec3 inner = curve.GetSplinePoint(distance < 0 ? kTangent : curve.Dist() - kTangent);
    return point + UnitOrZero(point - inner) * std::abs(distance - onCurve);
}

}  // namespace

void DollyRigCameraSetup::OnCreated() {
    if (Game::Exists()) {
        Owner().SetActive(false);
    }
}

// ---- Settings

void DollyRigCameraSetup::SetSettings(Settings settings) {
    // The path isn't rebuilt here. The new settings take effect with the next SetUp.
    m_settings = std::move(settings);
    m_currentStatus = SetUpStatus::DataChanged;
}

void DollyRigCameraSetup::LoadCameraPreset(const std::string& name) {
    std::shared_ptr<CmCameraDirectionPreset> preset = CmCameraDirectionPreset::Load(name);
    // Starts from the current settings, so that the mode, the curve, the spacing and the smoothing
    // survive the preset.
    Settings settings = m_settings;
    settings.m_cameraDirectionVector = preset->m_cameraDirection;
    settings.m_cameraDistance = preset->m_cameraDistance;
    SetSettings(std::move(settings));
}

void DollyRigCameraSetup::SaveCameraPreset(const std::string& name) const {
    CmCameraDirectionPreset preset;
    // The vector is saved as it was entered, not as a unit vector, so that the sliders show the
    // same figures after loading.
    preset.m_cameraDirection = m_settings.m_cameraDirectionVector;
    preset.m_cameraDistance = m_settings.m_cameraDistance;
    preset.Save(name);
}

glm::vec3 DollyRigCameraSetup::Direction() const {
    return UnitOrZero(m_settings.m_cameraDirectionVector);
}

// ---- The track and its rig

bool DollyRigCameraSetup::FindTrackData(bool displayErrors) {
    std::vector<Ref<TrackData>> tracks = Scene::FindAll<TrackData>(Inactive::Skip);
    // With two active tracks neither is taken, rather than whichever happens to be found first.
    m_trackData = tracks.size() == 1 ? tracks[0] : nullptr;
    if (!m_trackData && displayErrors) {
        DebugUtils::LogError(this, tracks.empty() ? "DollyRigCameraSetup: No active TrackData found in scene"
                                                  : fmt::format("DollyRigCameraSetup: {} active TrackData prefabs "
                                                                "found in scene. Ensure there is only 1 active.",
                                                                tracks.size()));
    }
    return static_cast<bool>(m_trackData);
}

/// Finds the record of the track's rig, and completes it.
void DollyRigCameraSetup::FindRig() {
    // Cleared first, so that a track without a rig doesn't leave the record of the previous one in
    // use.
    m_cmSetupData = nullptr;
    if (!m_trackData) {
        return;
    }
    SceneObject& track = m_trackData->Owner();
    Ref<DollyRigCameraController> controller = track.FindBelow<DollyRigCameraController>(Inactive::Include);
    m_cmSetupData = track.Find<DollyRigSetupData>();
    // A record is added only where there is a controller. A track without a rig stays without one,
    // and Path() stays null.
    if (!m_cmSetupData && controller) {
        m_cmSetupData = track.AddComponent<DollyRigSetupData>();
    }
    if (m_cmSetupData && m_cmSetupData->CheckMissingData() && controller) {
        // The controller's own path takes precedence over one found by searching below the track.
        // The search includes inactive objects, which is why both the path and the controller are
        // switched on afterwards.
        Ref<SmoothPath> path = controller->Path() ? controller->Path() : track.FindBelow<SmoothPath>(Inactive::Include);
        if (path) {
            path->Owner().SetActive(true);
        }
        controller->Owner().SetActive(true);
        m_cmSetupData->SetupData(path.Get(), controller->Owner().Find<Animator>().Get(), controller.Get());
    }
}

// Makes sure that the rig uses a DollyRigSmoothPathCustom, the kind the tool can edit, and that
// the dollies refer to it. It may be called repeatedly: once the path has been replaced, later
// calls only renew the links.
void DollyRigCameraSetup::PrepareDollyPath() {
    FindRig();
    Ref<SmoothPath> old = m_cmSetupData ? m_cmSetupData->CmSmoothPath() : nullptr;
    if (!old) {
        return;
    }
    if (!Path()) {
        auto& path = old->Owner().AddComponent<DollyRigSmoothPathCustom>();
        path.SetWaypoints(old->Waypoints());
        m_cmSetupData->SetupData(&path, m_cmSetupData->CmPlayableDirector().Get(),
                                 m_cmSetupData->CmCameraController().Get());
        // All dollies on the old path, inactive ones included, must be moved over before it is
        // destroyed below, or they would refer to a path that is gone.
        for (const Ref<TrackedDolly>& dolly : m_trackData->Owner().FindAllBelow<TrackedDolly>(Inactive::Include)) {
            if (dolly->path == old) {
                dolly->path = path;
            }
        }
        old->Destroy();
    }
    // The preview's camera belongs to the tool and not to the track, so its dolly may still refer
    // to the path of the track before.
    EditorTrackedDolly()->path = Path().Get();
    if (m_trackData->m_dollyRigCameraController) {
        Rig().SetPath(Path().Get());
        if (Ref<VirtualCamera> main = Rig().MainVirtualCamera()) {
            main->Owner().Find<TrackedDolly>()->path = Path().Get();
        }
    }
}

void DollyRigCameraSetup::LoadCmSetupData() {
    // If the track lays the path of its rig itself, there are no settings to load.
    bool wasBuilt = m_trackData && m_trackData->Owner().Find<DollyRigSetupData>();
    // This has to follow the check above: FindRig may add a record, and its initial values would
    // then be mistaken for saved settings.
    PrepareDollyPath();
    if (wasBuilt) {
        // The spacing, the smoothing and the name of the curve aren't taken from the record; they
        // stay as they were last set in the tool.
        m_settings.m_cameraDirectionVector = m_cmSetupData->CameraDirection();
        m_settings.m_cameraDistance = m_cmSetupData->CameraDistance();
        m_settings.m_trackDataMode = m_cmSetupData->TrackDataMode();
    }
    if (Ref<FollowTargetRadiusController> radius =
            m_trackData ? m_trackData->Owner().FindBelow<FollowTargetRadiusController>(Inactive::Include) : nullptr) {
        radius->m_trackData = m_trackData.Get();
    }
    m_currentStatus = SetUpStatus::Waiting;
}

void DollyRigCameraSetup::RemoveCameraAndPaths() {
    // Lets go of the record only; nothing in the scene is changed.
    m_cmSetupData = nullptr;
}

std::string DollyRigCameraSetup::GetSplineDataName(const TrackData* trackData, TrackDataMode mode) {
    return !trackData                           ? ""
           : mode == TrackDataMode::TrackSpline ? trackData->m_trackSplineAssetName
                                                : trackData->m_cameraSplineAssetName;
}

// ---- The path

Ref<DollyRigSmoothPathCustom> DollyRigCameraSetup::Path() const {
    // Also null while the record still holds a plain SmoothPath, which is how PrepareDollyPath
    // knows that it has to replace it.
    return m_cmSetupData ? m_cmSetupData->CmSmoothPath().As<DollyRigSmoothPathCustom>() : nullptr;
}

void DollyRigCameraSetup::SetUp(bool doCreateEmpty) {
    // Assumed from the start, so that each early way out reports a failure.
    m_currentStatus = SetUpStatus::Failed;
    if (!m_trackData && !FindTrackData(true)) {
        return;
    }
    PrepareDollyPath();
    if (m_trackData->m_dollyRigCameraController && Path() && (doCreateEmpty || BuildPath())) {
        m_currentStatus = SetUpStatus::Success;
    }
}

int DollyRigCameraSetup::NumPieces(float length) const {
    constexpr float kMostPieces = 100'000;
    // Rounds up, so that waypoints are never further apart along the curve than the spacing: 95 m
    // at a spacing of 30 m gives 4 pieces of 23.75 m.
    float pieces = std::ceil(length / m_settings.m_splinePointSpacing);
    // The range is checked before the cast. A spacing of 0 gives infinity or NaN, which fail these
    // comparisons, and converting either to int would be undefined.
    return pieces >= 1 && pieces <= kMostPieces ? static_cast<int>(pieces) : 0;
}

// Computes all waypoints before it touches the path, so that an error leaves the old one in place.
// The track's own curve for the mode comes first, then the one named in the settings.
bool DollyRigCameraSetup::BuildPath() {
    const bool followsTrack = m_settings.m_trackDataMode == TrackDataMode::TrackSpline;
    std::shared_ptr<ChallengeDataSpline> spline =
        followsTrack ? m_trackData->m_trackSpline : m_trackData->m_cameraSpline;
    if (!spline && !m_settings.m_splineDataCSVName.empty()) {
        spline = Assets::Get<ChallengeDataSpline>(m_settings.m_splineDataCSVName);
    }
    if (!spline) {
        DebugUtils::LogError(this,
                             m_settings.m_splineDataCSVName.empty()
                                 ? "No camera spline found on the TrackData script and no Camera Spline CSV Name is "
                                   "specified. Input a file name or drag in camera spline asset or csv file."
                                 : "There is no spline " + m_settings.m_splineDataCSVName,
                             "SetUp");
        return false;
    }
    std::optional<CubicSpline> curve = CurveThrough(*spline);
    const int pieces = curve ? NumPieces(curve->Dist()) : 0;
    if (pieces == 0) {
        DebugUtils::LogError(this, "A path needs a spline with some length, and a spacing above 0.", "SetUp");
        return false;
    }
    // A camera curve is itself the camera's way, so it isn't shifted. The record then stores 0 as
    // well, and LoadCmSetupData brings that back.
    const float distance = followsTrack ? m_settings.m_cameraDistance : 0;
    std::vector<SmoothPath::Waypoint> waypoints;
    // Includes both ends: 4 pieces have 5 waypoints.
    for (int i = 0; i <= pieces; ++i) {
        // Each waypoint is the mean of samples from a stretch around its place. With a smoothing
        // of 10 m, the 30 samples begin 5 m before it and lie a third of a metre apart. Near the
        // ends the stretch reaches beyond the curve; PointAt continues it there, so the first and
        // last waypoints aren't pulled inwards.
        float first =
            static_cast<float>(i) / static_cast<float>(pieces) * curve->Dist() - m_settings.m_smoothingAmount / 2;
        glm::vec3 sum(0);
        for (float sample = 0; sample < k_smoothingSamples; ++sample) {
            sum += PointAt(*curve, first + sample * m_settings.m_smoothingAmount / k_smoothingSamples);
        }
        waypoints.push_back({.position = sum / float{k_smoothingSamples} + distance * Direction()});
    }
    Path()->SetWaypoints(std::move(waypoints));
    m_cmSetupData->SetupCameraData(m_settings.m_cameraDirectionVector, distance, m_settings.m_trackDataMode);
    return true;
}

void DollyRigCameraSetup::ResetDollyPath() {
    if (!m_trackData) {
        DebugUtils::LogError(this, "DollyRig Camera Setup: Reset Dolly Path(): No track data is set up.");
    } else if (!m_trackData->m_dollyRigCameraController || !Rig().Path()) {
        DebugUtils::LogError(this,
                             "DollyRig Camera Setup: Reset Dolly Path(): No DollyRig Smooth Path found on track data.");
    } else {
        // The path itself remains, without waypoints. Code that uses Path() must therefore check
        // for an empty list as well as for null.
        Rig().Path()->SetWaypoints({});
    }
}

// ---- The preview

void DollyRigCameraSetup::UpdateDummyCarPositionAndRotation() const {
    if (!m_trackData || !m_trackData->m_trackSpline || !m_trackData->m_dollyRigCameraController) {
        return;
    }
    const std::vector<SplinePoint>& points = m_trackData->m_trackSpline->SplinePoints();
    if (points.empty()) {
        return;
    }
    // Indices beyond the end mean the last point. This covers a share of 1, which gives an index
    // equal to the number of points, and the look ahead below.
    auto placeOf = [&](size_t index) { return points[std::min(index, points.size() - 1)].m_pos; };
    float share = std::clamp(EditorTrackedDolly()->position, 0.f, 1.f);
    // The share is applied to the number of points, not to metres: at 0.5 of 200 points the car
    // stands on point 100 and looks towards point 105.
    auto index = static_cast<size_t>(share * static_cast<float>(points.size()));
    m_dummyPlayerCar->SetPosition(placeOf(index));
    // At the last point both places are the same and give no direction, so the car keeps its
    // rotation.
    if (placeOf(index + 5) != placeOf(index)) {
        m_dummyPlayerCar->LookAt(placeOf(index + 5));
    }
}

void DollyRigCameraSetup::DrawMarkers(Markers& markers) const {
    if (Ref<DollyRigSmoothPathCustom> path = Path(); path && !path->Waypoints().empty()) {
        // Draws the path as straight pieces of at most about 2 m: 101 m become 51 pieces. A path
        // without length has none, so nothing is divided by zero.
        const float pieces = std::ceil(path->Length() / 2);
        for (float piece = 0; piece < pieces; ++piece) {
            markers.Line(path->At(piece / pieces).position, path->At((piece + 1) / pieces).position, m_pathColor,
                         m_pathWidth);
        }
    }
    // BuildPath uses the distance only in this mode, so there is no shift to show in the other.
    if (m_settings.m_trackDataMode == TrackDataMode::TrackSpline && m_trackData && m_settings.m_cameraDistance != 0) {
        DrawDirections(markers);
    }
}

void DollyRigCameraSetup::DrawDirections(Markers& markers) const {
    auto draw = [&](glm::vec3 origin) {
        constexpr Color kGreen(0, 1, 0);
        glm::vec3 end = origin + Direction() * m_settings.m_cameraDistance;
        markers.Line(origin, end, kGreen);
        markers.WireSphere(end, 4, kGreen);
    };
    if (m_previewGizmo == PreviewGizmo::AtOrigin) {
        draw(glm::vec3(0));
        return;
    }
    std::optional<CubicSpline> curve =
        m_trackData->m_trackSpline ? CurveThrough(*m_trackData->m_trackSpline) : std::nullopt;
    // A curve exists only if there are at least two points, so front() and back() below are valid.
    if (!curve) {
        return;
    }
    const std::vector<SplinePoint>& points = m_trackData->m_trackSpline->SplinePoints();
    if (m_previewGizmo == PreviewGizmo::FirstPoint) {
        draw(points.front().m_pos);
    } else if (auto pieces = static_cast<size_t>(NumPieces(curve->Dist())); pieces > 0) {
        // Skips points so that about as many directions are drawn as the path will have pieces.
        // With 100 points and 30 pieces the step is 3, which draws points 0 to 87 and then the
        // last. With fewer points than pieces the step stays 1, and the second condition of the
        // loop ends it.
        const size_t step = std::max<size_t>(points.size() / pieces, 1);
        for (size_t piece = 0; piece < pieces && piece * step < points.size(); ++piece) {
            draw(points[piece * step].m_pos);
        }
        draw(points.back().m_pos);
    }
}

}  // namespace gridlane
