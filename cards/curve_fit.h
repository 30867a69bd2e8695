// Finds the performance curve that passes through a car's measured figures.
#pragma once

namespace gridlane {

/// What the design sheet says of a car's acceleration. Times in seconds, speeds in m/s.
struct MeasuredAcceleration {
    float time1 = 0;
    float speed1 = 0;
    float time2 = 0;
    float speed2 = 0;
    float timeToTopSpeed = 0;
    float topSpeed = 0;
};

/// A factor A that was searched digit by digit: whole numbers first, then three decimal places.
struct FittedFactor {
    static constexpr int kRefinements = 4;
    static constexpr int kMaxIterations = 1500;

    float A = 0;
    int refinements = 0;
    bool IsResolved() const { return refinements == kRefinements; }
};

/// The A that leads the curve through the second point, while B leads it through the first one.
FittedFactor CalculateCurveFactorA(const MeasuredAcceleration& measured);
/// The B that leads the curve through the first point.
float CalculateCurveFactorB(float A, const MeasuredAcceleration& measured);
/// Moves A until the curve passes through the second point again, with B as it is.
float AdjustCurveFactorA(float A, float B, const MeasuredAcceleration& measured);
/// The lowest speed to approach, in steps of 1 mph from the top speed, that takes the car to within 1 mph of its top
/// speed in the measured time.
float CalculateModelCurveTopSpeed(float A, float B, const MeasuredAcceleration& measured);

}  // namespace gridlane
