// A car in the form that the race simulation needs: plain numbers, worked out once for each run.
#pragma once

#include <algorithm>
#include <vector>

#include "cards/performance_curve.h"
#include "contracts/cards/car_types.h"

namespace gridlane {

class CardRecord;
class ChallengeData;

/// A function of the speed. It is stored as a table, because every step of a race needs it: exact values at a few
/// hundred speeds, connected by cubic curves. The error is about the last bit of the car's next speed.
class SpeedFunction {
public:
    struct Point {
        float value;
        float slope;
    };
    /// Fills the table from 0 to `lastSpeed`. For higher speeds the function has the value `beyond`.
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

/// What the car can do on one surface of the race, on level ground.
struct SurfaceGrip {
    float drive;              // the highest acceleration that the tyres can transmit, m/s²
    float traction;           // the share of the engine's acceleration that reaches the road
    float rollingResistance;  // m/s²
    float braking;            // m/s²
    float cornering;          // multiplied by a corner's radius, the square of the highest speed through it
};

struct RaceCar {
    float mass = 0;  // kg
    float agility = 0;
    GroundClearanceType clearance = GroundClearanceType::Unknown;
    float uphillShare = 0;    // the part of a climb that slows the car
    float drag = 0;           // multiplied by the square of the speed, the deceleration in m/s²
    float engineRolling = 0;  // the rolling resistance that the engine's figures include, m/s²
    float coastingLoss = 0;   // the fraction of its speed that a coasting car loses per second
    float topSpeed = 0;       // m/s
    float speedLimiter = 0;   // m/s; the largest number for a car without one
    SpeedFunction engine{};   // m/s²
    SpeedFunction boost{};    // what an upgraded engine adds, regardless of the grip; m/s²
    bool hasBoost = false;
    float mostBoost = 0;
    /// The table ends just above the top speed. Only the variants of the rules let a car go faster than that.
    float BoostAt(float speed) const {
        return speed < topSpeed + 1 ? boost.At(speed) : mostBoost / (1 + 0.001f * speed * speed);
    }
    std::vector<SurfaceGrip> surfaces{};  // in the order in which the race lists them

    /// Works out the figures of another car, and reuses the memory.
    void Prepare(const CardRecord& card, const ChallengeData& challenge);
    void FitCurve(const PerformanceCurve& curve, float lastSpeed, float factor);
    void FitBoost(double most);

private:
    void FitEngine(const CardRecord& card);
};

}  // namespace gridlane
