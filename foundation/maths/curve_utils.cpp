#include "foundation/maths/curve_utils.h"

#include "foundation/maths/samples.h"

namespace gridlane {

namespace {

constexpr float kPi = 3.1415927f;
constexpr float kHalfPi = 1.5707964f;

}  // namespace

float CurveUtils::ApplyCurve(CurveType curveType, float t) {
    using Curve = float (*)(float);
    constexpr Curve kCurves[] = {CubicIn, CubicOut,  CubicInOut, SineIn,    SineOut,     SineInOut, ExpoIn,
                                 ExpoOut, ExpoInOut, BounceIn,   BounceOut, BounceInOut, Smoothstep};
    size_t index = static_cast<size_t>(curveType) - 1;
    return index < std::size(kCurves) ? kCurves[index](t) : t;
}

float CurveUtils::CubicIn(float t) {
    return t * t * t;
}
float CurveUtils::CubicOut(float t) {
    return CubicIn(t - 1) + 1;
}
float CurveUtils::CubicInOut(float t) {
    return t < 0.5f ? 4 * CubicIn(t) : 0.5f * CubicIn(2 * t - 2) + 1;
}

float CurveUtils::SineIn(float t) {
    return std::sin((t - 1) * kHalfPi) + 1;
}
float CurveUtils::SineOut(float t) {
    return std::sin(t * kHalfPi);
}
float CurveUtils::SineInOut(float t) {
    return (1 - std::cos(kPi * t)) * 0.5f;
}

float CurveUtils::ExpoIn(float t) {
    return t == 0 ? 0 : std::exp2(10 * (t - 1));
}
float CurveUtils::ExpoOut(float t) {
    return t == 1 ? 1 : 1 - std::exp2(-10 * t);
}
float CurveUtils::ExpoInOut(float t) {
    if (t == 0 || t == 1) {
        return t;
    }
    return t < 0.5f ? std::exp2(20 * t - 10) * 0.5f : 1 - std::exp2(10 - 20 * t) * 0.5f;
}

float CurveUtils::BounceIn(float t) {
    return 1 - BounceOut(1 - t);
}
float CurveUtils::BounceOut(float t) {
    if (t < 0.36363637f) {
        return 121 * t * t * 0.0625f;
    }
    if (t < 0.72727275f) {
        return 9.075f * t * t - 9.9f * t + 3.4f;
    }
    if (t < 0.9f) {
        return 12.066482f * t * t - 19.635458f * t + 8.898061f;
    }
    return 10.8f * t * t - 20.52f * t + 10.72f;
}
float CurveUtils::BounceInOut(float t) {
    return t < 0.5f ? (1 - BounceOut(1 - 2 * t)) * 0.5f : BounceOut(2 * t - 1) * 0.5f + 0.5f;
}

float CurveUtils::Smoothstep(float t) {
    return t * t * (3 - 2 * t);
}

std::optional<std::array<float, 3>> CurveUtils::LeastSquaresFit(std::span<const float> x, std::span<const float> y) {
    if (x.size() != y.size()) {
        Log::Error("X and Y must be the same length!");
        return std::nullopt;
    }
    float meanX = Mean(x);
    float above = 0;
    float below = 0;
    for (size_t i = 0; i < x.size(); ++i) {
        above += y[i] * (x[i] - meanX);
        below += x[i] * (x[i] - meanX);
    }
    float slope = above / below;
    float intercept = Mean(y) - meanX * slope;
    float squares = 0;
    for (size_t i = 0; i < x.size(); ++i) {
        float error = y[i] - intercept - slope * x[i];
        squares += error * error;
    }
    return std::array{intercept, slope, std::sqrt(squares / (static_cast<float>(x.size()) - 2))};
}

}  // namespace gridlane
