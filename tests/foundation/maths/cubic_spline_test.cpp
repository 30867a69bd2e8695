/*
 * Checks a cubic spline that is addressed by distance, measured along the straight lines between
 * its points. Open splines must pass through their points and go on past both ends; closed ones
 * must repeat after one round. Results are compared through Near(), since the coefficients are
 * subject to rounding.
 */
#include "foundation/maths/cubic_spline.h"

#include <glm/geometric.hpp>

namespace gridlane {
namespace {

using Points = std::vector<glm::vec3>;

testing::AssertionResult Near(glm::vec3 a, glm::vec3 b) {
    return glm::distance(a, b) < 1e-4f ? testing::AssertionSuccess()
                                       : testing::AssertionFailure() << a.x << " " << a.y << " " << a.z << " is not "
                                                                     << b.x << " " << b.y << " " << b.z;
}

TEST(CubicSpline, PassesThroughItsPoints) {
    // The points are 5, 2 and 10 apart, so they lie at the distances 0, 5, 7 and 17.
    Points points{{0, 0, 0}, {3, 4, 0}, {3, 4, 2}, {9, 4, 10}};
    CubicSpline spline(points, false);
    EXPECT_EQ(spline.Dist(), 17);
    for (auto [d, point] : {std::pair(7.f, 2), std::pair(17.f, 3), std::pair(0.f, 0), std::pair(5.f, 1)}) {
        EXPECT_TRUE(Near(spline.GetSplinePoint(d), points[static_cast<size_t>(point)]));
    }
    // A natural spline through 0, 1 and 0 at the places 0, 1 and 2 passes 0.6875 in the middle of both pieces.
    CubicSpline bend(Points{{0, 0, 0}, {0.6f, 0.8f, 0}, {1.2f, 0, 0}}, false);
    // Both pieces have length 1. The height is 0.8 * 0.6875 = 0.55, while x grows evenly.
    EXPECT_TRUE(Near(bend.GetSplinePoint(0.5f), {0.3f, 0.55f, 0}));
    EXPECT_TRUE(Near(bend.GetSplinePoint(1.5f), {0.9f, 0.55f, 0}));
}

TEST(CubicSpline, GoesOnBeyondItsEnds) {
    CubicSpline line(Points{{0, 0, 0}, {1, 0, 0}, {2, 0, 0}}, false);
    for (float d : {-1.f, 0.5f, 2.f, 3.5f}) {
        EXPECT_TRUE(Near(line.GetSplinePoint(d), {d, 0, 0}));
    }
    // The argument is the number of points wanted: none, the start alone, or both ends.
    EXPECT_TRUE(line.Interpolate(0).empty());
    EXPECT_TRUE(Near(line.Interpolate(1).at(0), {0, 0, 0}));
    Points ends = line.Interpolate(2);
    ASSERT_EQ(ends.size(), 2u);
    EXPECT_TRUE(Near(ends[1], {2, 0, 0}));
}

TEST(CubicSpline, ClosesSmoothly) {
    CubicSpline loop(Points{{0, 0, 0}, {4, 0, 0}, {4, 0, 4}, {0, 0, 4}}, true);
    // The way from the last point back to the first counts too: 4 * 4.
    EXPECT_EQ(loop.Dist(), 16);
    for (float d : {0.f, 1.f, 5.f, 15.f}) {
        EXPECT_TRUE(Near(loop.GetSplinePoint(d + 16), loop.GetSplinePoint(d)));
        // Distances below zero wrap around as well, here by two rounds.
        EXPECT_TRUE(Near(loop.GetSplinePoint(d - 32), loop.GetSplinePoint(d)));
    }
    // Nearly a circle: all middles of its pieces lie about as far outside.
    for (float d : {2.f, 6.f, 10.f, 14.f}) {
        EXPECT_NEAR(glm::distance(loop.GetSplinePoint(d), glm::vec3(2, 0, 2)), 2.75f, 0.15f) << d;
    }
}

}  // namespace
}  // namespace gridlane
