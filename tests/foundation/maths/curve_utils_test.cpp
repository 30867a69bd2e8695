/*
 * Compares each easing curve with known values at both ends and at the quarters, then checks the
 * fit of a straight line. An Out curve is its In curve turned around, so its value at a quarter is
 * 1 minus the In value at three quarters.
 */
#include "foundation/maths/curve_utils.h"

namespace gridlane {
namespace {

using Type = CurveUtils::CurveType;

TEST(CurveUtils, LeadFromZeroToOne) {
    struct Case {
        Type type;
        float quarter, threeQuarters;
    };
    // For example, kCubicIn gives 0.25³ = 0.015625, and kCubicOut gives 1 - 0.75³ = 0.578125.
    for (const Case& c :
         {Case{Type::kNone, 0.25f, 0.75f}, Case{Type::kCubicIn, 0.015625f, 0.421875f},
          Case{Type::kCubicOut, 0.578125f, 0.984375f}, Case{Type::kCubicInOut, 0.0625f, 0.9375f},
          Case{Type::kSineIn, 0.0761205f, 0.6173166f}, Case{Type::kSineOut, 0.3826834f, 0.9238795f},
          Case{Type::kSineInOut, 0.1464466f, 0.8535534f}, Case{Type::kExpoIn, 0.0055243f, 0.1767767f},
          Case{Type::kExpoOut, 0.8232233f, 0.9944757f}, Case{Type::kExpoInOut, 0.015625f, 0.984375f},
          Case{Type::kBounceIn, 0.0411367f, 0.5273438f}, Case{Type::kBounceOut, 0.4726563f, 0.9588636f},
          Case{Type::kBounceInOut, 0.140625f, 0.859375f}, Case{Type::kSmoothstep, 0.15625f, 0.84375f}}) {
        // The exponential curves need care here: 2^(10x - 10) is about 0.001 at 0, which is
        // outside this tolerance.
        EXPECT_NEAR(CurveUtils::ApplyCurve(c.type, 0), 0, 1e-5) << ToText(c.type);
        EXPECT_NEAR(CurveUtils::ApplyCurve(c.type, 0.25f), c.quarter, 1e-5) << ToText(c.type);
        EXPECT_NEAR(CurveUtils::ApplyCurve(c.type, 0.75f), c.threeQuarters, 1e-5) << ToText(c.type);
        EXPECT_NEAR(CurveUtils::ApplyCurve(c.type, 1), 1, 1e-5) << ToText(c.type);
    }
    // A number without a curve returns its input unchanged.
    EXPECT_EQ(CurveUtils::ApplyCurve(static_cast<Type>(14), 0.3f), 0.3f);
    for (float end : {0.f, 1.f}) {
        EXPECT_EQ(CurveUtils::ExpoInOut(end), end);
    }
}

TEST(CurveUtils, FitsAStraightLine) {
    using Floats = std::vector<float>;
    auto line = CurveUtils::LeastSquaresFit(Floats{0, 1, 2}, Floats{1, 3, 5});
    ASSERT_TRUE(line);
    // The points lie on y = 1 + 2x: first the offset, then the slope. The third number is 0 for
    // this exact fit.
    EXPECT_THAT(*line, testing::Pointwise(testing::FloatNear(1e-6f), {1.f, 2.f, 0.f}));
    // Lists of different lengths have no fit.
    EXPECT_EQ(CurveUtils::LeastSquaresFit(Floats{0, 1}, Floats{1}), std::nullopt);
}

}  // namespace
}  // namespace gridlane
