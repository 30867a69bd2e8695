// One car as the race simulation sees it: plain numbers, worked out once for each run.
#pragma once

#include <algorithm>
#include <vector>

#include "cards/performance_curve.h"
#include "contracts/cards/car_types.h"

namespace gridlane {

class CardRecord;
class ChallengeData;

/// A function of the speed, kept as a table because every step of a race asks it: exact values at a few hundred speeds,
/// with cubics between them. The error is about the last bit of the car's next speed.
class SpeedFunction {
public:
    struct Point {
        float value;
        float slope;
    };
    /// From 0 to `lastSpeed`; beyond it the value is `beyond`.
    template <class F>
    void Fit(float lastSpeed, float beyond, F pointAt);

    float At(float speed) const {
        if (!(speed < m_lastSpeed)) {
            return m_beyond;
        }
        float x = speed * m_piecesPerSpeed;
        auto piece = static_cast<int>(x);
        x -= static_cast<float>(piece);
        const Cubic& cubic = m_cubics[static_cast<size_t>(piece)];
        return (cubic.a + cubic.b * x) + x * x * (cubic.c + cubic.d * x);
    }

private:
    struct Cubic {
        float a, b, c, d;
    };
    std::vector<Cubic> m_cubics;
    float m_piecesPerSpeed = 0;
    float m_lastSpeed = 0;
    float m_beyond = 0;
};

/// The car on one surface of the race, on level ground.
struct SurfaceGrip {
    float drive;              // the most that the tyres take of the engine's acceleration, m/s²
    float traction;           // the share of the engine's acceleration that reaches the road
    float rollingResistance;  // m/s²
    float braking;            // m/s²
    float cornering;          // times the radius of a corner: the square of the highest speed through it
};

struct RaceCar {
    float mass = 0;  // kg
    float agility = 0;
    GroundClearanceType clearance = GroundClearanceType::Unknown;
    float uphillShare = 0;    // how much of a climb the car feels
    float drag = 0;           // times the square of the speed: m/s²
    float engineRolling = 0;  // the rolling resistance that the engine's figures include, m/s²
    float coastingLoss = 0;   // the share of its speed that a car without throttle loses in a second
    float topSpeed = 0;       // m/s
    float speedLimiter = 0;   // m/s; out of reach for a car without one
    SpeedFunction engine{};   // m/s²
    SpeedFunction boost{};    // what an upgraded engine adds, whatever the grip
    bool hasBoost = false;
    float mostBoost = 0;
    /// The table ends just above the top speed, which only the variants of the rules go beyond.
    float BoostAt(float speed) const {
        return speed < topSpeed + 1 ? boost.At(speed) : mostBoost / (1 + 0.001f * speed * speed);
    }
    std::vector<SurfaceGrip> surfaces{};  // as the race lists them

    /// Keeps the memory of the car before.
    void Prepare(const CardRecord& card, const ChallengeData& challenge, bool useNewPhysics = false);

private:
    void FitEngine(const CardRecord& card);
    /// An upgraded engine has a curve of its own, and a lighter car is boosted too.
    void FitEngineOfNewPhysics(const CardRecord& card);
    void FitCurve(const PerformanceCurve& curve, float lastSpeed, float factor);
    void FitBoost(double most);
};

}  // namespace gridlane
