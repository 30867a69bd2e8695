// Finds the performance curve that passes through a car's measured figures.
#pragma once

namespace gridlane {

/// The acceleration of a car as it stands in the design sheet. Times in seconds, speeds in m/s.
struct MeasuredAcceleration {
    float time1 = 0;
    float speed1 = 0;
    float time2 = 0;
    float speed2 = 0;
    float timeToTopSpeed = 0;
    float topSpeed = 0;
};

/// A factor A that was searched for digit by digit: first the whole number, then three decimal places.
struct FittedFactor {
    static constexpr int kRefinements = 4;
    static constexpr int kMaxIterations = 1500;

    float A = 0;
    int refinements = 0;
    bool IsResolved() const { return refinements == kRefinements; }
};

/// The factor A with which the curve passes through the second point, while B keeps it on the first one.
FittedFactor CalculateCurveFactorA(const MeasuredAcceleration& measured);
/// The factor B with which the curve passes through the first point.
float CalculateCurveFactorB(float A, const MeasuredAcceleration& measured);
/// Changes A until the curve passes through the second point again, while B stays as it is.
float AdjustCurveFactorA(float A, float B, const MeasuredAcceleration& measured);
/// The speed that the curve must approach for the car to come within 1 mph of its top speed in the measured time. It is
/// the lowest such speed, searched upwards from the top speed in steps of 1 mph.
float CalculateModelCurveTopSpeed(float A, float B, const MeasuredAcceleration& measured);

}  // namespace gridlane
