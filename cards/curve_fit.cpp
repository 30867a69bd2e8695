#include "cards/curve_fit.h"

#include "cards/performance_curve.h"

namespace gridlane {

namespace {

constexpr float kWorstError = 9999;

/// Raises A as long as the curve comes nearer to the second point, and then goes on with a finer step. It must compute
/// in single precision and in this order, so that all machines fit the same cars.
template <class ChooseB>
FittedFactor SearchFactorA(const MeasuredAcceleration& measured, float A, float step, int iterations, ChooseB chooseB) {
    float previousError = kWorstError;
    int refinements = 0;
    for (int i = 0; i < iterations; ++i) {
        PerformanceCurve curve{A, chooseB(A), measured.topSpeed, measured.timeToTopSpeed, measured.topSpeed};
        float error = std::abs(curve.GetModelCurveVelocity(measured.time2) - measured.speed2);
        if (!(error > previousError)) {  // written so that NaN counts as nearer
            A += step;
            previousError = error;
            continue;
        }
        if (++refinements == FittedFactor::kRefinements) {
            return {A - step, refinements};
        }
        A -= 2 * step;
        step /= 10;
        previousError = kWorstError;
    }
    return {A, refinements};
}

}  // namespace

FittedFactor CalculateCurveFactorA(const MeasuredAcceleration& measured) {
    return SearchFactorA(measured, 0, 1, FittedFactor::kMaxIterations,
                         [&](float A) { return CalculateCurveFactorB(A, measured); });
}

float CalculateCurveFactorB(float A, const MeasuredAcceleration& measured) {
    return measured.time1 / (std::pow(1 - measured.speed1 / measured.topSpeed, -1 / A) - 1);
}

float AdjustCurveFactorA(float A, float B, const MeasuredAcceleration& measured) {
    return SearchFactorA(measured, A, 0.5f, 100, [B](float) { return B; }).A;
}

float CalculateModelCurveTopSpeed(float A, float B, const MeasuredAcceleration& measured) {
    float x = (measured.timeToTopSpeed - 0.1f) / B + 1;
    float share = 1 - std::pow(x, -A);  // the share of the approached speed that is reached by then
    float speed = measured.topSpeed;
    for (int i = 0; i < FittedFactor::kMaxIterations && measured.topSpeed - speed * share > kMilesPerHour; ++i) {
        speed += kMilesPerHour;
    }
    return speed;
}

}  // namespace gridlane
