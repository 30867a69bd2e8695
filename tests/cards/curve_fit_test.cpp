/*
 * Checks a curve of speed over time, from fitting it to measured points to reading it in both
 * directions. The fit runs in a fixed order: A from the measurements, B from A, then the speed
 * that the curve approaches from both. A PerformanceCurve turns time into speed or acceleration,
 * and speed back into time. Modifiers parsed from short texts are tried at the end.
 */
#include "cards/curve_fit.h"

#include "cards/performance_curve.h"
#include "spare/cards/curve_modifier.h"

namespace gridlane {
namespace {

/// 60 mph after 3 s, 100 mph after 8 s, 150 mph after 30 s.
const MeasuredAcceleration kMeasured{3, 60 * kMilesPerHour, 8, 100 * kMilesPerHour, 30, 150 * kMilesPerHour};

TEST(CurveFit, FindsTheCurveThroughTheMeasuredPoints) {
    FittedFactor fitted = CalculateCurveFactorA(kMeasured);
    EXPECT_TRUE(fitted.IsResolved());
    EXPECT_NEAR(fitted.A, 1.489f, 1e-5f);
    float B = CalculateCurveFactorB(fitted.A, kMeasured);
    EXPECT_NEAR(B, 7.330f, 5e-4f);
    float V = CalculateModelCurveTopSpeed(fitted.A, B, kMeasured);
    EXPECT_NEAR(V, 73.31f, 5e-3f);

    PerformanceCurve curve{fitted.A, B, kMeasured.topSpeed, kMeasured.timeToTopSpeed, kMeasured.topSpeed};
    EXPECT_NEAR(curve.GetModelCurveVelocity(3), kMeasured.speed1, 0.001f);
    EXPECT_NEAR(curve.GetModelCurveVelocity(8), kMeasured.speed2, 0.01f);
}

TEST(CurveFit, AdjustsToAHigherSpeedToApproach) {
    MeasuredAcceleration higher = kMeasured;
    higher.topSpeed = 73.31f;
    float A = AdjustCurveFactorA(1.489f, 7.33f, higher);
    PerformanceCurve curve{A, 7.33f, higher.topSpeed, 30, higher.topSpeed};
    EXPECT_NEAR(curve.GetModelCurveVelocity(8), kMeasured.speed2, 0.01f);
}

TEST(CurveFit, EndsForFiguresThatNoCurveHas) {
    // All-zero figures have no curve, and the fit must come back and report that it is unresolved.
    EXPECT_FALSE(CalculateCurveFactorA({}).IsResolved());
    MeasuredAcceleration noTime = kMeasured;
    noTime.timeToTopSpeed = 0;
    EXPECT_TRUE(std::isfinite(CalculateModelCurveTopSpeed(1.5f, 7, noTime)));
}

TEST(PerformanceCurve, EndsAtTheTopSpeed) {
    // The curve heads for 73.31 m/s but is cut at 67.056 m/s, which is 150 mph, after 30 s. The
    // acceleration is 0 there, and also at -7.33 s, which is minus the curve's B.
    PerformanceCurve curve{1.489f, 7.33f, 73.31f, 30, 67.056f};
    EXPECT_EQ(curve.GetModelCurveVelocity(0), 0);
    EXPECT_EQ(curve.GetModelCurveVelocity(30), 67.056f);
    EXPECT_EQ(curve.GetModelCurveAcceleration(30.0), 0);
    EXPECT_EQ(curve.GetModelCurveAcceleration(-7.33f), 0);
    EXPECT_EQ(curve.GetModelCurveTimeFromSpeed(67.056f), 30);
    for (double speed : {1.0, 20.0, 60.0}) {
        double time = curve.GetModelCurveTimeFromSpeed(speed);
        EXPECT_NEAR(curve.GetModelCurveVelocity(static_cast<float>(time)), speed, 1e-4);
        // Acceleration is checked against the gain in speed over the next hundredth of a second.
        double later = curve.GetModelCurveVelocity(static_cast<float>(time + 0.01));
        EXPECT_NEAR(curve.GetModelCurveAcceleration(time), (later - speed) / 0.01, 0.05);
    }
}

TEST(CurveModifier, IsAnOperatorAndANumber) {
    EXPECT_EQ(CreateCurveModifierData("-0.5")->ToString(), "-0.5");
    EXPECT_EQ(CreateCurveModifierData("0.5")->ToString(), "+0.5");
    // The operator survives a number that can't be read, which then counts as 0.
    EXPECT_EQ(CreateCurveModifierData("*x")->ToString(), "*0");
    EXPECT_EQ(CreateCurveModifierData(""), std::nullopt);
    EXPECT_EQ(TryCreateModifierExpression(CreateCurveModifierData("/4"))->Evaluate(2, 4), 0.5f);
    EXPECT_EQ(TryCreateModifierExpression(std::nullopt), nullptr);
}

}  // namespace
}  // namespace gridlane
