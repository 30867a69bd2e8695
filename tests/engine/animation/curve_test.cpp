/*
 * Pins the easing formulas at their ends, in the middle and at sampled shares, then checks how a
 * keyed Curve reads between its keys, outside them and at a time that two keys share.
 */
#include "engine/animation/curve.h"

namespace engine {
namespace {

TEST(Curve, EveryEaseLeadsFromStartToEnd) {
    for (const EnumType::Entry& entry : TypeOf<EaseCurve>().Entries()) {
        auto curve = static_cast<EaseCurve>(entry.value);
        EXPECT_NEAR(Ease(curve, 0), 0, 1e-5) << entry.name;
        EXPECT_NEAR(Ease(curve, 1), 1, 1e-5) << entry.name;
        // The two halves of an in-out ease have to meet at 0.5; the samples just beside the middle
        // would show a jump there.
        if (entry.name.starts_with("InOut")) {
            EXPECT_NEAR(Ease(curve, 0.5f), 0.5f, 1e-5) << entry.name;
            EXPECT_NEAR(Ease(curve, 0.4999f), Ease(curve, 0.5001f), 0.05f) << entry.name;
        }
    }
}

TEST(Curve, EasesHaveTheirUsualShape) {
    struct {
        EaseCurve curve;
        float share;
        float expected;
    } cases[] = {{EaseCurve::InQuad, 0.5f, 0.25f},     {EaseCurve::OutCubic, 0.5f, 0.875f},
                 {EaseCurve::InSine, 0.5f, 0.292893f}, {EaseCurve::OutExpo, 0.1f, 0.5f},
                 {EaseCurve::InCirc, 0.6f, 0.2f},      {EaseCurve::OutBounce, 0.5f, 0.765625f},
                 {EaseCurve::OutBounce, 0.8f, 0.94f},  {EaseCurve::InBack, 0.5f, -0.0876975f},
                 {EaseCurve::OutElastic, 0.1f, 1.25f}, {EaseCurve::InOutBack, 0.25f, -0.0996818f}};
    for (const auto& [curve, share, expected] : cases) {
        EXPECT_NEAR(Ease(curve, share), expected, 1e-4) << ToText(curve) << " at " << share;
    }
}

TEST(Curve, ValuesLieBetweenKeysAndJumpWhereTwoShareATime) {
    // At time 2 the later key wins, giving 40. A key's ease shapes the stretch that leads to it:
    // at 3, InQuad turns 0.5 into 0.25, so 40 falls by a quarter to 30.
    Curve curve{{{1, 10}, {2, 20}, {2, 40}, {4, 0, EaseCurve::InQuad}}};
    for (auto [time, value] : {std::pair{0.f, 10.f}, {1.5f, 15.f}, {2.f, 40.f}, {3.f, 30.f}, {9.f, 0.f}}) {
        EXPECT_FLOAT_EQ(curve.At(time), value) << "at " << time;
    }
    EXPECT_EQ(Curve().At(1), 0);
}

}  // namespace
}  // namespace engine
