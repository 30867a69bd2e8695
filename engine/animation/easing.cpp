/*
 * Turns a share of time into a share of movement. Ease works out Linear and Spring itself and
 * takes the other curves from one way-in function per kind: mirrored for the way out, or as two
 * half-size copies that meet in the middle.
 */
#include "engine/animation/easing.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float kPi = std::numbers::pi_v<float>;

float Bounce(float t) {
    constexpr float kSteepness = 7.5625f;
    float u = 1 - t;  // the usual formula is for the way out
    if (u < 1 / 2.75f) {
        return 1 - kSteepness * u * u;
    }
    // Each arc is a parabola that turns at top / 2.75; with these heights, neighbouring arcs meet
    // at 0.
    float top = u < 2 / 2.75f ? 1.5f : u < 2.5f / 2.75f ? 2.25f : 2.625f;
    float height = u < 2 / 2.75f ? 0.75f : u < 2.5f / 2.75f ? 0.9375f : 0.984375f;
    u -= top / 2.75f;
    return 1 - (kSteepness * u * u + height);
}

float Back(float t, float overshoot) {
    return t * t * ((overshoot + 1) * t - overshoot);
}

float Elastic(float t, float period) {
    // The formula alone gives about -0.0005 at 0 for a period of 0.3, so the ends are returned
    // exactly.
    return t == 0 || t == 1 ? t : -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * kPi / period);
}

/// The way in of each kind, in the order of EaseCurve; the ways out mirror it. Some swing wider when the curve eases
/// both in and out.
using WayIn = float (*)(float t, bool bothWays);
constexpr WayIn kWaysIn[] = {
    [](float t, bool) { return t * t; },
    [](float t, bool) { return t * t * t; },
    [](float t, bool) { return t * t * t * t; },
    [](float t, bool) { return t * t * t * t * t; },
    [](float t, bool) { return 1 - std::cos(t * kPi / 2); },
    [](float t, bool) { return t == 0 ? 0 : std::exp2(10 * (t - 1)); },
    [](float t, bool) { return 1 - std::sqrt(1 - t * t); },
    [](float t, bool) { return Bounce(t); },
    [](float t, bool bothWays) { return Back(t, bothWays ? 1.70158f * 1.525f : 1.70158f); },
    [](float t, bool bothWays) { return Elastic(t, bothWays ? 0.45f : 0.3f); },
};

}  // namespace

float Ease(EaseCurve curve, float share) {
    if (curve == EaseCurve::Linear) {
        return share;
    }
    if (curve == EaseCurve::Spring) {
        float left = 1 - share;
        // Reaches 1 at a share of 0.2, swings beyond it until 0.6 and ends on 1.
        return 1 - left * left * left * std::cos(2.5f * kPi * share);
    }
    int index = static_cast<int>(curve);
    // Closes the gap that Linear and Spring leave in the groups of three: InBounce is 23 and
    // becomes 21, so entry 7, remainder 0.
    index -= curve > EaseCurve::Spring ? 2 : 0;
    WayIn in = kWaysIn[index / 3];
    switch (index % 3) {
        case 0:
            return in(share, false);
        case 1:
            return 1 - in(1 - share, false);
        default:
            // InOutQuad at 0.75 gives 1 - 0.5 * 0.5 / 2 = 0.875.
            return share < 0.5f ? in(2 * share, true) / 2 : 1 - in(2 - 2 * share, true) / 2;
    }
}

}  // namespace engine
