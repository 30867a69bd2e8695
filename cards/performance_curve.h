// A car's speed on a straight road from rest, as one closed formula.
#pragma once

#include <cmath>

namespace gridlane {

inline constexpr float kMilesPerHour = 0.44704f;  // in m/s
inline constexpr float kSixtyMilesPerHour = 26.8224f;

/// v(t) = V (1 - (1 + t/B)^-A) until T, and from then on the car's real top speed. Times in seconds, speeds in m/s. The
/// race simulation evaluates it millions of times, so it has plain numbers and no look-ups. Don't change the order of
/// operations or the precision of any formula, because replays are compared bit by bit.
struct PerformanceCurve {
    float A = 0;
    float B = 0;         // seconds
    float V = 0;         // the speed that the formula approaches, slightly above the top speed
    float T = 0;         // when the top speed is reached
    float topSpeed = 0;  // the real one

    float GetModelCurveVelocity(float t) const { return t < T ? V * (1 - std::pow(1 + t / B, -A)) : topSpeed; }

    float GetModelCurveAcceleration(float t) const {
        return t >= T || B + t == 0 ? 0 : static_cast<float>(RawAcceleration(t));
    }
    double GetModelCurveAcceleration(double t) const { return t >= T || B + t == 0 ? 0 : RawAcceleration(t); }

    /// The time at which the car reaches the speed.
    float GetModelCurveTimeFromSpeed(float v) const {
        return v >= topSpeed ? T : static_cast<float>(RawTimeFromSpeed(v));
    }
    double GetModelCurveTimeFromSpeed(double v) const { return v >= topSpeed ? T : RawTimeFromSpeed(v); }

    /// The acceleration at the moment when the car reaches the speed. It does in one step what takes two with the
    /// functions above, in a third of the time, but the last digits differ: use it only for figures that are shown.
    float GetAccelerationAtSpeed(float v) const {
        if (v >= topSpeed) {
            return 0;
        }
        float elapsed = B * std::pow(1 - v / V, -1 / A);  // the time since B seconds before the start
        return elapsed - B >= T ? 0 : A * (V - v) / elapsed;
    }

    /// The bare formulas, which know neither T nor the top speed.
    double RawAcceleration(double t) const {
        double a = A;
        double b = B;
        return a * V * std::pow((b + t) / b, -a) / (b + t);
    }
    double RawTimeFromSpeed(double v) const {
        double b = B;
        return b * std::pow(1 - v / V, -1 / static_cast<double>(A)) - b;
    }
};

}  // namespace gridlane
