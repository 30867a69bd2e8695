#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <vector>

namespace gridlane {

/// A smooth path through points, asked for the point at a distance along it. Each look-up starts from the last one, so
/// following the path costs the same however long it is. Needs at least two points, a closed path three, and no two
/// neighbours in the same place.
class CubicSpline {
public:
    CubicSpline(std::span<const glm::vec3> splinePoints, bool isLooping);

    /// The length: the sum of the straight lines from point to point.
    float Dist() const { return m_distMax; }
    bool IsLooping() const { return m_isLooping; }
    /// Beyond the ends an open path goes on as its last piece bends; a closed one starts again.
    glm::vec3 GetSplinePoint(float d) const;
    /// N points evenly spread from start to end.
    std::vector<glm::vec3> Interpolate(int N) const;

private:
    std::vector<glm::vec3> m_points;
    std::vector<float> m_d;  // distance of each point from the start
    /// How each piece leaves the straight line at its start and at its end.
    std::vector<glm::vec3> m_a;
    std::vector<glm::vec3> m_b;
    float m_distMin = 0;
    float m_distMax = 0;
    bool m_isLooping;
    mutable size_t m_index = 0;  // piece of the last look-up
};

}  // namespace gridlane
