#include "foundation/maths/cubic_spline.h"

#include <glm/geometric.hpp>

namespace gridlane {

namespace {

/// Solves for the slope at each knot of the curve that bends least (a tridiagonal system, solved in one pass down and
/// one up). At both ends the curve is straight.
std::vector<glm::vec3> Slopes(const std::vector<float>& d, const std::vector<glm::vec3>& q) {
    size_t n = d.size();
    std::vector<float> above(n);
    std::vector<glm::vec3> slopes(n);
    float previous = 0;  // one over the length of the piece before the knot, 0 at the first one
    glm::vec3 previousRise(0);
    for (size_t i = 0; i < n; ++i) {
        bool last = i + 1 == n;
        float next = last ? 0 : 1 / (d[i + 1] - d[i]);
        glm::vec3 nextRise = last ? glm::vec3(0) : (q[i + 1] - q[i]) * next * next;
        float diagonal = 2 * (previous + next) - (i == 0 ? 0 : above[i - 1] * previous);
        above[i] = next / diagonal;
        slopes[i] = (3.f * (previousRise + nextRise) - (i == 0 ? glm::vec3(0) : slopes[i - 1] * previous)) / diagonal;
        previous = next;
        previousRise = nextRise;
    }
    for (size_t i = n - 1; i-- > 0;) {
        slopes[i] -= above[i] * slopes[i + 1];
    }
    return slopes;
}

}  // namespace

CubicSpline::CubicSpline(std::span<const glm::vec3> splinePoints, bool isLooping)
    : m_points(splinePoints.begin(), splinePoints.end()), m_isLooping(isLooping) {
    if (isLooping) {
        // A closed path has its first points again at its end. Its first piece is looked up on this copy, where the
        // curve is smooth on both sides.
        m_points.insert(m_points.end(), splinePoints.begin(), splinePoints.begin() + 3);
    }
    m_d.resize(m_points.size());
    for (size_t i = 1; i < m_d.size(); ++i) {
        m_d[i] = m_d[i - 1] + glm::distance(m_points[i], m_points[i - 1]);
    }
    m_distMin = isLooping ? m_d[1] : 0;
    m_distMax = m_d[isLooping ? splinePoints.size() : splinePoints.size() - 1];

    std::vector<glm::vec3> slopes = Slopes(m_d, m_points);
    for (size_t i = 0; i + 1 < m_points.size(); ++i) {
        glm::vec3 rise = m_points[i + 1] - m_points[i];
        float length = m_d[i + 1] - m_d[i];
        m_a.push_back(length * slopes[i] - rise);
        m_b.push_back(rise - length * slopes[i + 1]);
    }
}

glm::vec3 CubicSpline::GetSplinePoint(float d) const {
    if (m_isLooping) {
        while (d > m_distMax) {
            d -= m_distMax;
        }
        while (d < 0) {
            d += m_distMax;
        }
        if (d < m_distMin) {
            d += m_distMax;
        }
    }
    size_t& j = m_index;
    while (j + 2 < m_d.size() && d > m_d[j + 1]) {
        ++j;
    }
    while (j > 0 && d < m_d[j]) {
        --j;
    }
    float t = (d - m_d[j]) / (m_d[j + 1] - m_d[j]);
    float rest = 1 - t;
    return rest * m_points[j] + t * m_points[j + 1] + t * rest * (rest * m_a[j] + t * m_b[j]);
}

std::vector<glm::vec3> CubicSpline::Interpolate(int N) const {
    std::vector<glm::vec3> points;
    float last = static_cast<float>(std::max(N - 1, 1));
    for (int i = 0; i < N; ++i) {
        points.push_back(GetSplinePoint(static_cast<float>(i) / last * m_distMax));
    }
    return points;
}

}  // namespace gridlane
