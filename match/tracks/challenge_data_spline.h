// The line along which cars drive a race, with what they meet at each metre.
#pragma once

#include <array>
#include <functional>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"

namespace gridlane {

/// One metre of a track. Angles are in radians.
struct SplinePoint {
    static constexpr float k_maxRadius = 9999.9f;  // the radius of a straight

    COLUMNS(SplinePoint, ("Surface", m_surfaceIndex), ("Radius", m_turnCircleRadius), ("Turn Angle", m_turnAngle),
            ("Slope", m_slopeTheta), ("Slope Sine", m_slopeSinTheta), ("Slope Cosine", m_slopeCosTheta),
            ("Ramp Angle", m_rampAngle), ("Can Brake", m_canBrake), ("Speed Limit", m_speedLimitMPS),
            ("Position", SetPosition), ("Normal", SetNormal))
public:
    glm::vec3 m_pos{};
    int m_surfaceIndex = 0;  // index into the surfaces of the race
    float m_turnCircleRadius = k_maxRadius;
    float m_turnAngle = 0;   // how far the road turns here; the car leans into the turn with some delay
    float m_slopeTheta = 0;  // negative uphill
    float m_slopeSinTheta = 0;
    float m_slopeCosTheta = 1;
    float m_rampAngle = 0;  // positive where the road bends upwards ahead of the car, negative where it bends downwards
    bool m_canBrake = true;     // if false, the car can only coast
    float m_speedLimitMPS = 0;  // 0 or less when there is none
    glm::vec3 m_normal{0, 1, 0};

    /// The figures that races on the graphics card need, in the order in which their shader reads them.
    std::array<float, 11> GetGPUData() const;

private:
    void SetPosition(std::string_view cell);
    void SetNormal(std::string_view cell);
};

/// A track of data/tracks. It must not be changed, because many races share it.
class ChallengeDataSpline : public Object {
    DESCRIBE(ChallengeDataSpline, Object)
public:
    ChallengeDataSpline() = default;
    explicit ChallengeDataSpline(std::vector<SplinePoint> points) : m_splinePoints(std::move(points)) {}

    const std::vector<SplinePoint>& SplinePoints() const { return m_splinePoints; }
    /// In metres, and so also the number of points.
    int Length() const { return static_cast<int>(m_splinePoints.size()); }

private:
    std::vector<SplinePoint> m_splinePoints;
};

using TrackSpline = std::shared_ptr<const ChallengeDataSpline>;

class SplineUtils {
public:
    /// Null when there is no track of that name.
    static TrackSpline LoadFromFile(const std::string& filename);
    /// Without a name the callback gets null at once, otherwise it is called in a later frame.
    static void LoadFromFileAsync(const std::string& filename, std::function<void(const TrackSpline&)> callback);
};

}  // namespace gridlane
