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
    static constexpr float k_maxRadius = 9999.9f;  // a straight

    COLUMNS(SplinePoint, ("Surface", m_surfaceIndex), ("Radius", m_turnCircleRadius), ("Turn Angle", m_turnAngle),
            ("Slope", m_slopeTheta), ("Slope Sine", m_slopeSinTheta), ("Slope Cosine", m_slopeCosTheta),
            ("Ramp Angle", m_rampAngle), ("Can Brake", m_canBrake), ("Speed Limit", m_speedLimitMPS),
            ("Position", SetPosition), ("Normal", SetNormal))
public:
    glm::vec3 m_pos{};
    int m_surfaceIndex = 0;  // among the surfaces of the race
    float m_turnCircleRadius = k_maxRadius;
    float m_turnAngle = 0;   // how far the road turns here: a car leans into it with some delay
    float m_slopeTheta = 0;  // below 0 uphill
    float m_slopeSinTheta = 0;
    float m_slopeCosTheta = 1;
    float m_rampAngle = 0;      // above 0 where the road rises in front of the car, below 0 where it falls away
    bool m_canBrake = true;     // otherwise the car can only lift off
    float m_speedLimitMPS = 0;  // 0 or less: none
    glm::vec3 m_normal{0, 1, 0};

    /// For races computed by the graphics card, in the order of their shader.
    std::array<float, 11> GetGPUData() const;

private:
    void SetPosition(std::string_view cell);
    void SetNormal(std::string_view cell);
};

/// A track of data/tracks. Many races share it, so nobody changes it.
class ChallengeDataSpline : public Object {
    DESCRIBE(ChallengeDataSpline, Object)
public:
    ChallengeDataSpline() = default;
    explicit ChallengeDataSpline(std::vector<SplinePoint> points) : m_splinePoints(std::move(points)) {}

    const std::vector<SplinePoint>& SplinePoints() const { return m_splinePoints; }
    /// In metres, one for each point.
    int Length() const { return static_cast<int>(m_splinePoints.size()); }

private:
    std::vector<SplinePoint> m_splinePoints;
};

using TrackSpline = std::shared_ptr<const ChallengeDataSpline>;

class SplineUtils {
public:
    /// Null when there is none of that name.
    static TrackSpline LoadFromFile(const std::string& filename);
    /// Without a name the callback hears of none at once, otherwise in a later frame.
    static void LoadFromFileAsync(const std::string& filename, std::function<void(const TrackSpline&)> callback);
};

}  // namespace gridlane
