#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <vector>

namespace gridlane {

/// A smooth path through points, which gives the point at a distance along it. Each look-up starts from the last one,
/// so following the path is quick however long it is. It needs at least two points, or three for a closed path, and
/// neighbours must not lie in the same place.
class CubicSpline {
public:
    CubicSpline(std::span<const glm::vec3> splinePoints, bool isLooping);

    /// The path's length, measured along the straight lines from point to point.
    float Dist() const { return m_distMax; }
    bool IsLooping() const { return m_isLooping; }
    /// The point at distance `d` from the start. Beyond its ends an open path goes on as its last piece bends; a closed
    /// one starts again.
    glm::vec3 GetSplinePoint(float d) const;
    /// N points evenly spread from start to end.
    std::vector<glm::vec3> Interpolate(int N) const;

private:
    std::vector<glm::vec3> m_points;
    std::vector<float> m_d;  // distance of each point from the start
    /// How far the curve of each piece bends away from the straight line at its start and at its end.
    std::vector<glm::vec3> m_a;
    std::vector<glm::vec3> m_b;
    float m_distMin = 0;
    float m_distMax = 0;
    bool m_isLooping;
    mutable size_t m_index = 0;  // the piece that the last look-up found
};

}  // namespace gridlane
