/*
 * Keeps the points of a track in memory while they are dragged and smoothed, and keeps the values
 * derived from their places up to date. Open fills m_points and makes one handle for each, so
 * m_points[i] and m_handles[i] belong together by index. Edits that move points end in NoteMoved,
 * which remembers the indices in m_moved and lets WorkOutShape compute radius, lean, slope and
 * normal again around them. Spacing is left alone until WriteFile, which first redistributes the
 * moved stretches and then writes the table.
 */
#include "tools/authoring/track_data/track_data_editor_behaviour.h"

#include <glm/gtc/constants.hpp>
#include <span>

#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/core/format.h"
#include "engine/scene/scene_object.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(TrackDataEditorBehaviour)

namespace {

// The same values as in make_tracks.py.
constexpr int kLean = 10;  // the metres of road over which a driver turns into a bend
// In radians, to either side: a road that turns by 1 within the next kLean points is stored as
// 0.6.
constexpr float kMostLean = 0.6f;
/// Places are stored to the centimetre. To get an exact direction, it is measured over this many metres on each side.
constexpr int kReach = 3;

/// The text of a cell, which is empty for the usual value.
std::string Cell(float value, float usual = 0) {
    return value == usual ? "" : ToText(value);
}

// The quotes keep the three numbers in one cell, as their commas would otherwise start new
// columns.
std::string Cell(glm::vec3 vector) {
    return Format("\"{0},{1},{2}\"", vector.x, vector.y, vector.z);
}

// The order of the cells must match the heading line in WriteFile.
std::string RowOf(const SplinePoint& point) {
    return fmt::format("{},{},{},{},{},{},{},{},{},{},{}\n", Cell(point.m_pos),
                       point.m_normal == SplinePoint().m_normal ? "" : Cell(point.m_normal),
                       Cell(static_cast<float>(point.m_surfaceIndex)),
                       Cell(point.m_turnCircleRadius, SplinePoint::k_maxRadius), Cell(point.m_turnAngle),
                       Cell(point.m_slopeTheta), Cell(point.m_slopeSinTheta), Cell(point.m_slopeCosTheta, 1),
                       Cell(point.m_rampAngle), point.m_canBrake ? "" : "FALSE", Cell(point.m_speedLimitMPS));
}

// The shorter way round, with its sign, between -pi and pi. From 3 to -3 it gives about 0.28, not
// -6.
float Turn(float fromHeading, float toHeading) {
    return std::remainder(toHeading - fromHeading, glm::two_pi<float>());
}

/// The same stretch between the same ends, with points as close to a metre apart as its length allows.
std::vector<SplinePoint> AMetreApart(std::span<const SplinePoint> stretch) {
    // along[i] is the length of road from the first point to point i.
    std::vector<float> along{0};
    for (size_t i = 1; i < stretch.size(); ++i) {
        along.push_back(along.back() + glm::distance(stretch[i - 1].m_pos, stretch[i].m_pos));
    }
    // At least one piece, so that a stretch of no length does not divide by zero. A length of 10.4
    // m gives 10 pieces of 1.04 m.
    const float pieces = std::max(std::round(along.back()), 1.f);
    const float spacing = along.back() / pieces;
    std::vector<SplinePoint> spaced{stretch.front()};
    for (float piece = 1; piece < pieces; ++piece) {
        // The first old point strictly beyond the wanted distance. The one before it is not
        // beyond, so the gap between them is never zero, even where old points coincide.
        const size_t next = std::ranges::upper_bound(along, piece * spacing) - along.begin();
        const float share = (piece * spacing - along[next - 1]) / (along[next] - along[next - 1]);
        // Surface, braking and speed limit cannot be mixed, so they come from the nearer old
        // point; just the place is interpolated.
        SplinePoint& point = spaced.emplace_back(stretch[share < 0.5f ? next - 1 : next]);
        point.m_pos = glm::mix(stretch[next - 1].m_pos, stretch[next].m_pos, share);
        point.m_rampAngle = 0;
    }
    spaced.push_back(stretch.back());
    // A ramp is a single point, which must be neither lost nor doubled.
    for (size_t i = 1; i + 1 < stretch.size(); ++i) {
        // Puts the ramp on the nearest new point: one 4.3 m along, at a spacing of 1.04 m, lands
        // on point 4. The two ends are copied whole and keep their own.
        if (stretch[i].m_rampAngle != 0 && spacing > 0) {
            spaced[std::lround(along[i] / spacing)].m_rampAngle = stretch[i].m_rampAngle;
        }
    }
    return spaced;
}

}  // namespace

// Both branches give a share of 1 at the mean radius, so the colours meet there. With a mean of
// 100 m, a radius of 200 m gets a share of 0.5. Three colours are needed, or at() throws.
Color TrackDataEditorConfig::ColourOf(float radius) const {
    const std::vector<Color>& colours = m_curvatureSeverityColours;
    if (radius >= m_averageCurvatureSeverity) {
        return Mix(colours.at(2), colours.at(1),
                   radius < SplinePoint::k_maxRadius ? m_averageCurvatureSeverity / radius : 0);
    }
    float share = (radius - m_maxCurvatureSeverity) / (m_averageCurvatureSeverity - m_maxCurvatureSeverity);
    return Mix(colours.at(0), colours.at(1), share);
}

// Takes all children, not just those in m_handles, because OnCreated calls this before any handle
// has been noted there.
void TrackDataEditorBehaviour::DestroyHandles() {
    const std::vector<SceneObject*>& children = Owner().Children();
    std::for_each(children.rbegin(), children.rend(), [](SceneObject* child) { child->Destroy(); });
    m_handles.clear();
}

void TrackDataEditorBehaviour::Open(const std::string& track) {
    m_file = Assets::Root() / "tracks" / (track + ".csv");
    m_points = ReadRows<SplinePoint>(Sheet::FromFile(m_file));
    m_hasChanges = false;
    m_moved.clear();
    CreateHandles();
    MeasureCurvature();
}

void TrackDataEditorBehaviour::CreateHandles() {
    DestroyHandles();
    for (int i = 0; i < std::ssize(m_points); ++i) {
        auto& handle = SceneObject::Create(std::to_string(i), &Owner()).AddComponent<SplinePointEditorBehaviour>();
        handle.SetComponents(this, this);
        handle.SetData(m_points[i], i);
        m_handles.push_back(&handle);
    }
}

// A changed speed limit or ramp leaves the spacing as it is; just a new place marks the point for
// respacing.
void TrackDataEditorBehaviour::Save(const SplinePoint& point, int index) {
    bool hasMoved = std::exchange(m_points.at(index), point).m_pos != point.m_pos;
    m_hasChanges = true;
    if (hasMoved) {
        NoteMoved(index, index);
    }
}

void TrackDataEditorBehaviour::Move(int middle, int neighbours, glm::vec3 by) {
    const int first = std::max(middle - neighbours, 0);
    const int last = std::min(middle + neighbours, static_cast<int>(m_points.size()) - 1);
    for (int i = first; i <= last; ++i) {
        // Dividing by neighbours + 1 lets the weight reach zero one point beyond the last one
        // moved. With 3 neighbours the squared cosine gives 1, 0.85, 0.5 and 0.15 from the middle
        // outwards; with none, the middle moves alone.
        const float away = static_cast<float>(i - middle) / static_cast<float>(neighbours + 1);
        const float share = std::cos(glm::half_pi<float>() * away);
        m_points[i].m_pos += by * share * share;
    }
    NoteMoved(first, last);
}

void TrackDataEditorBehaviour::SmoothCurvatureForSelection(const Handles& selection) {
    if (!CanSmoothCurvature(static_cast<int>(selection.size()))) {
        return;
    }
    const int first = selection.front()->Index();
    const int last = selection.back()->Index();
    // The means are taken from the old places, as otherwise each point would be pulled along by
    // the one smoothed just before it.
    const std::vector<SplinePoint> before = m_points;
    for (int i = first + 1; i < last; ++i) {
        // Near the ends fewer neighbours are used, and the ends themselves stay where they are.
        int reach = std::min({m_config.m_curvatureSmoothingSamplePointCount, i - first, last - i});
        glm::vec3 sum(0);
        for (int other = i - reach; other <= i + reach; ++other) {
            sum += before[other].m_pos;
        }
        m_points[i].m_pos = sum / static_cast<float>(2 * reach + 1);
    }
    NoteMoved(first, last);
}

void TrackDataEditorBehaviour::NoteMoved(int first, int last) {
    for (int i = first; i <= last; ++i) {
        m_moved.insert(i);
    }
    WorkOutShape(first, last);
}

// Works from the last stretch to the first, so that the indices of the remaining ones stay valid.
void TrackDataEditorBehaviour::RespaceWhatMoved() {
    while (!m_moved.empty()) {
        const int lastMoved = *m_moved.rbegin();
        int before = lastMoved;
        // Collects one unbroken run of moved points, going down. With 5, 6, 7 and 12 moved, the
        // first round takes 12 and the second 7 to 5, leaving before at 4. The stretch then
        // reaches from 4 to 8, whose unmoved ends stay in place.
        while (m_moved.erase(before) > 0) {
            --before;
        }
        const int first = std::max(before, 0);
        const auto end = m_points.begin() + std::min<std::ptrdiff_t>(lastMoved + 2, std::ssize(m_points));
        const std::vector<SplinePoint> spaced = AMetreApart({m_points.begin() + first, end});
        m_points.insert(m_points.erase(m_points.begin() + first, end), spaced.begin(), spaced.end());
        // The number of points may have changed, and WorkOutShape writes to the handle of each
        // index. It is called directly because NoteMoved would fill m_moved again and the loop
        // would not end.
        CreateHandles();
        WorkOutShape(first, first + static_cast<int>(spaced.size()) - 1);
    }
}

glm::vec3 TrackDataEditorBehaviour::PlaceOf(int index) const {
    return m_points[std::clamp(index, 0, static_cast<int>(m_points.size()) - 1)].m_pos;
}

float TrackDataEditorBehaviour::HeadingAt(int index) const {
    // Without this, an index well past an end would compare the end point with itself and give a
    // heading of 0. Now it gets the heading of the end.
    index = std::clamp(index, 0, static_cast<int>(m_points.size()) - 1);
    glm::vec3 way = PlaceOf(index + kReach) - PlaceOf(index - kReach);
    return std::atan2(way.x, way.z);
}

// Point i depends on places from i - 6 to i + 13: its turn looks kReach twice to each side, its
// lean kLean + kReach ahead. So moving point 50 changes points 37 to 56.
void TrackDataEditorBehaviour::WorkOutShape(int firstMoved, int lastMoved) {
    const int last = std::min(lastMoved + 2 * kReach, static_cast<int>(m_points.size()) - 1);
    for (int i = std::max(firstMoved - kLean - kReach, 0); i <= last; ++i) {
        SplinePoint& point = m_points[i];
        const glm::vec3 way = PlaceOf(i + kReach) - PlaceOf(i - kReach);
        const float heading = HeadingAt(i);
        const float turn = std::abs(Turn(HeadingAt(i - kReach), HeadingAt(i + kReach)));
        // Length of road divided by the angle turned over it: 6 m with a turn of 0.1 gives a
        // radius of 60 m.
        point.m_turnCircleRadius =
            turn > 0 ? std::min(glm::length(way) / turn, SplinePoint::k_maxRadius) : SplinePoint::k_maxRadius;
        point.m_turnAngle = std::clamp(Turn(heading, HeadingAt(i + kLean)), -kMostLean, kMostLean);
        // Negative where the road climbs in the order of the points.
        point.m_slopeTheta = -std::atan2(way.y, std::hypot(way.x, way.z));
        point.m_slopeSinTheta = std::sin(point.m_slopeTheta);
        point.m_slopeCosTheta = std::cos(point.m_slopeTheta);
        // Square to the direction of the road and of length 1; on level road it points straight
        // up.
        point.m_normal = {std::sin(heading) * point.m_slopeSinTheta, point.m_slopeCosTheta,
                          std::cos(heading) * point.m_slopeSinTheta};
        m_handles[i]->SetData(point, i);
    }
    m_hasChanges = true;
    MeasureCurvature();
}

void TrackDataEditorBehaviour::MeasureCurvature() {
    float bends = 0;
    float curvature = 0;
    // Set back first, or a tight bend that has been smoothed away would still count as the
    // tightest.
    m_config.m_maxCurvatureSeverity = SplinePoint::k_maxRadius;
    for (const SplinePoint& point : m_points) {
        if (point.m_turnCircleRadius < SplinePoint::k_maxRadius) {
            ++bends;
            curvature += 1 / point.m_turnCircleRadius;
            m_config.m_maxCurvatureSeverity = std::min(m_config.m_maxCurvatureSeverity, point.m_turnCircleRadius);
        }
    }
    // The mean is taken over curvature, not radius, so tight bends weigh more: 50 m and 200 m give
    // 80 m, not 125 m. Straights are left out.
    m_config.m_averageCurvatureSeverity = bends > 0 ? bends / curvature : SplinePoint::k_maxRadius;
}

void TrackDataEditorBehaviour::WriteFile() {
    RespaceWhatMoved();
    std::string table =
        "Position,Normal,Surface,Radius,Turn Angle,Slope,Slope Sine,Slope Cosine,Ramp Angle,Can Brake,Speed Limit\n";
    for (const SplinePoint& point : m_points) {
        table += RowOf(point);
    }
    File::Write(m_file, table);
    // Comes last, because respacing sets the flag, and so that it stays set if writing throws.
    m_hasChanges = false;
}

void TrackDataEditorBehaviour::DrawMarkers(Markers& markers) const {
    auto draw = [&](float width, const auto& colourOf) {
        for (size_t i = 1; i < m_points.size(); ++i) {
            markers.Line(m_points[i - 1].m_pos, m_points[i].m_pos, colourOf(m_points[i]), width);
        }
    };
    if (m_config.m_showTrackCurvature) {
        draw(14, [this](const SplinePoint& point) { return m_config.ColourOf(point.m_turnCircleRadius); });
    }
    if (m_config.m_showMainTrackSpline) {
        draw(3, [this](const SplinePoint&) { return m_config.m_mainTrackSplineColour; });
    }
}

}  // namespace gridlane
