#pragma once

#include <array>
#include <cmath>
#include <concepts>
#include <optional>
#include <span>

#include "engine/core/enum_type.h"

namespace gridlane {

/// Easing curves for a progress from 0 to 1, hyperbolic functions, and a straight line through points.
class CurveUtils {
public:
    NAMED_ENUM_IN_CLASS(CurveType, int, kNone, kCubicIn, kCubicOut, kCubicInOut, kSineIn, kSineOut, kSineInOut, kExpoIn,
                        kExpoOut, kExpoInOut, kBounceIn, kBounceOut, kBounceInOut, kSmoothstep)

    /// The eased progress; kNone leaves `t` as it is.
    static float ApplyCurve(CurveType curveType, float t);

    static float CubicIn(float t);
    static float CubicOut(float t);
    static float CubicInOut(float t);
    static float SineIn(float t);
    static float SineOut(float t);
    static float SineInOut(float t);
    static float ExpoIn(float t);
    static float ExpoOut(float t);
    static float ExpoInOut(float t);
    static float BounceIn(float t);
    static float BounceOut(float t);
    static float BounceInOut(float t);
    static float Smoothstep(float t);

    static float Sinh(float t) { return std::sinh(t); }
    static float Asinh(float t) { return std::asinh(t); }
    static float Cosh(float t) { return std::cosh(t); }
    static float Acosh(float t) { return std::acosh(t); }
    static auto Tanh(std::floating_point auto t) { return std::tanh(t); }
    static auto Atanh(std::floating_point auto t) { return std::atanh(t); }

    /// The straight line through points: intercept, slope and standard error of y over x. No result when x and y differ
    /// in length.
    static std::optional<std::array<float, 3>> LeastSquaresFit(std::span<const float> x, std::span<const float> y);
};

}  // namespace gridlane
