/*
 * Feeds samples to the averagers one by one and checks the mean over a window of six, both while
 * it fills and after it is full.
 */
#include "foundation/maths/averager.h"

namespace gridlane {
namespace {

TEST(Averager, AveragesTheLastSixSamples) {
    FloatAverager averager;
    std::vector<float> values;
    for (float sample : {1.f, 2.f, 3.f, 4.f, 5.f, 6.f, 7.f}) {
        averager.AddSample(sample);
        values.push_back(averager.Value());
    }
    // The seventh sample pushes out the first: (2 + 3 + 4 + 5 + 6 + 7) / 6 = 4.5.
    EXPECT_EQ(values, (std::vector{1.f, 1.5f, 2.f, 2.5f, 3.f, 3.5f, 4.5f}));
    averager.Reset();
    EXPECT_EQ(averager.Value(), 0);
    averager.AddSample(9);
    EXPECT_EQ(averager.Value(), 9);
}

TEST(Averager, CanWaitForSixSamples) {
    Vector3Averager averager;
    averager.RequiresNumSamples(true);
    for (float sample : {10.f, 20.f, 30.f, 40.f, 50.f}) {
        averager.AddSample(glm::vec3(sample));
        // Until the window is full, the value stays at the first sample.
        EXPECT_EQ(averager.Value(), glm::vec3(10));
    }
    averager.AddSample(glm::vec3(60));
    EXPECT_EQ(averager.Value(), glm::vec3(35));
}

}  // namespace
}  // namespace gridlane
