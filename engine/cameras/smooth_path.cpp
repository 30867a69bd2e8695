/*
 * Computes places on a curve through waypoints so that equal shares cover about equal lengths.
 * PointAt gives the curve in the object's own space, by waypoint number; Distances measures it in
 * small straight steps and keeps the sums; At looks a share up in those sums, turns it back into a
 * waypoint number and converts the result to world space. A change of the waypoints or of
 * closedness must clear the sums, as an empty list is what makes Distances measure anew.
 */
#include "engine/cameras/smooth_path.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/transform.h"

namespace engine {

DESCRIBED(SmoothPath)

void SmoothPath::SetWaypoints(std::vector<Waypoint> newWaypoints) {
    waypoints = std::move(newWaypoints);
    m_distances.clear();
}

void SmoothPath::SetClosed(bool closed) {
    isClosed = closed;
    m_distances.clear();
}

// Four waypoints make 3 pieces, or 4 when closed, as the last then leads back to the first. One
// waypoint makes none.
int SmoothPath::Pieces() const {
    auto count = static_cast<int>(waypoints.size());
    return isClosed && count > 1 ? count : std::max(count - 1, 0);
}

// Needs at least one waypoint. Of four, index -1 is the last one on a closed path, and the first
// one on an open path.
const SmoothPath::Waypoint& SmoothPath::WaypointAt(int index) const {
    auto count = static_cast<int>(waypoints.size());
    return waypoints[static_cast<size_t>(isClosed ? (index % count + count) % count : std::clamp(index, 0, count - 1))];
}

/// A Catmull-Rom curve: between two waypoints the path bends as their neighbours ask for.
glm::vec3 SmoothPath::PointAt(float along) const {
    // The very end belongs to the last piece: with 3 pieces, 3.0 becomes piece 2 with t = 1.
    int piece = std::min(static_cast<int>(along), std::max(Pieces() - 1, 0));
    float t = along - static_cast<float>(piece);
    glm::vec3 p[4];
    for (int i = 0; i < 4; ++i) {
        p[i] = WaypointAt(piece + i - 1).position;
    }
    return 0.5f * (2.f * p[1] + (p[2] - p[0]) * t + (2.f * p[0] - 5.f * p[1] + 4.f * p[2] - p[3]) * (t * t) +
                   (3.f * p[1] - p[0] - 3.f * p[2] + p[3]) * (t * t * t));
}

const std::vector<float>& SmoothPath::Distances() const {
    if (m_distances.empty()) {
        // The leading 0 means that the list is never empty after this, which Length relies on.
        m_distances.push_back(0);
        glm::vec3 before = waypoints.empty() ? glm::vec3(0) : PointAt(0);
        for (int step = 1; step <= Pieces() * kStepsPerPiece; ++step) {
            glm::vec3 point = PointAt(static_cast<float>(step) / kStepsPerPiece);
            m_distances.push_back(m_distances.back() + glm::distance(before, point));
            before = point;
        }
    }
    return m_distances;
}

float SmoothPath::Length() const {
    return Distances().back();
}

SmoothPath::Place SmoothPath::At(float share) const {
    const Transform& place = GetTransform();
    if (waypoints.empty()) {
        return {place.Position(), place.Forward(), 0};
    }
    const std::vector<float>& distances = Distances();
    // Closed, 1.25 becomes 0.25 and -0.25 becomes 0.75.
    share = isClosed ? share - std::floor(share) : std::clamp(share, 0.f, 1.f);
    float wanted = share * distances.back();
    // The first entry that reaches the wanted length, but at least 1 so that there is one before
    // it. The next line brings it back to 0 when a single waypoint leaves just one entry.
    auto next = std::max<ptrdiff_t>(std::ranges::lower_bound(distances, wanted) - distances.begin(), 1);
    next = std::min<ptrdiff_t>(next, std::ssize(distances) - 1);
    float along = 0;
    if (next > 0) {
        float from = distances[static_cast<size_t>(next - 1)];
        float piece = distances[static_cast<size_t>(next)] - from;
        // If entry 20 is 10 m and entry 21 is 12 m, 11 m gives (20 + 0.5) / 16 = 1.28. Steps
        // without length, as between waypoints in the same place, would divide by zero.
        along = (static_cast<float>(next - 1) + (piece > 0 ? (wanted - from) / piece : 0)) / kStepsPerPiece;
    }
    constexpr float kNear = 0.01f;
    auto end = static_cast<float>(Pieces());
    // The direction runs between two points close by on either side; at the ends one of them is
    // the end itself.
    glm::vec3 way = PointAt(std::min(along + kNear, end)) - PointAt(std::max(along - kNear, 0.f));
    int waypoint = static_cast<int>(along);
    float between = along - static_cast<float>(waypoint);
    float roll = WaypointAt(waypoint).roll * (1 - between) + WaypointAt(waypoint + 1).roll * between;
    glm::vec3 forward = glm::mat3(place.ToWorld()) * way;
    float length = glm::length(forward);
    return {place.PointToWorld(PointAt(along)), length > 0 ? forward / length : place.Forward(), roll};
}

}  // namespace engine
