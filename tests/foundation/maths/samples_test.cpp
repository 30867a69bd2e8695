/*
 * Checks statistics, resampling and smoothing of sample lists, including empty lists and kernels
 * that can't be normalised.
 */
#include "foundation/maths/samples.h"

namespace gridlane {
namespace {

using Floats = std::vector<float>;

TEST(Samples, AreSummedUp) {
    Floats none;
    // Without samples, Min and Max return the extremes of float, which a first sample would
    // replace.
    EXPECT_EQ(Min(none), 3.4028235e38f);
    EXPECT_EQ(Max(none), -3.4028235e38f);
    EXPECT_EQ(Mean(none), 0);
    Floats x{2, 4, 4, 4, 5, 5, 7, 9};
    EXPECT_EQ(Sum(x), 40);
    EXPECT_EQ(Min(x), 2);
    EXPECT_EQ(Max(x), 9);
    EXPECT_EQ(Mean(x), 5);
    // Divides by one less than the count: the squared deviations add up to 32, and √(32 / 7) is
    // 2.138.
    EXPECT_NEAR(StandardDeviation(x), 2.138, 0.001);
}

TEST(Samples, AreResampledBetweenTheirEnds) {
    EXPECT_EQ(Resample(Floats{0, 10}, 3), (Floats{0, 5, 10}));
    EXPECT_EQ(Resample(Floats{1, 2, 4, 8}, 2), (Floats{1, 8}));
    // Halves go to the even neighbour: 2.5 becomes 2, and 3.5 below becomes 4.
    EXPECT_EQ(Resample(std::vector<int>{0, 5}, 3), (std::vector<int>{0, 2, 5}));
    EXPECT_EQ(Resample(std::vector<int>{0, 7}, 3), (std::vector<int>{0, 4, 7}));
    EXPECT_EQ(Resample(std::vector<bool>{true, false}, 3), (std::vector<bool>{true, false, false}));
    // A count of 0 leaves the samples as they are.
    EXPECT_EQ(Resample(Floats{3, 4}, 0), (Floats{3, 4}));
    EXPECT_EQ(Resample(Floats{}, 5), Floats{});
    EXPECT_EQ(Resample(Floats{7}, 3), (Floats{7, 7, 7}));
    EXPECT_EQ(Resample(Floats{7, 8}, 1), (Floats{7}));
}

TEST(Samples, AreSmoothedByTheirPredecessors) {
    // Predecessors missing at the start count as zero: (0 + 1) / 2 = 0.5.
    EXPECT_EQ(Convolve(Floats{1, 1, 1, 1}, 2), (Floats{0.5, 1, 1, 1}));
    EXPECT_EQ(Convolve(Floats{1, 2}, 0), (Floats{1, 2}));
    EXPECT_EQ(Convolve(Floats{1}, 4), (Floats{0.25}));
    Floats x{1, 2, 3};
    Floats kernel{1, 3};
    // The first weight belongs to the sample itself: 2 * 0.25 + 1 * 0.75 = 1.25. The kernel is
    // normalised in place, as the next check shows.
    EXPECT_EQ(Convolve(x, kernel), (Floats{0.25, 1.25, 2.25}));
    EXPECT_EQ(kernel, (Floats{0.25, 0.75}));
    // These weights add up to 0 and can't be normalised; the result is all zeros.
    Floats useless{1, -1};
    EXPECT_EQ(Convolve(x, useless), (Floats{0, 0, 0}));
}

}  // namespace
}  // namespace gridlane
