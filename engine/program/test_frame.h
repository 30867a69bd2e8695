// For tests: an empty scene, clocks that only the test moves, and frames on demand.
#pragma once

#include "engine/program/clock.h"
#include "engine/program/frame.h"
#include "engine/scene/scene.h"

namespace engine {

/// class ShopTest : public testing::Test, protected TestFrame {};
class TestFrame {
public:
    TestFrame();
    ~TestFrame();
    TestFrame(const TestFrame&) = delete;
    TestFrame& operator=(const TestFrame&) = delete;

    static void RunFrames(int count, double secondsEach = 1.0 / 60);
    /// Runs frames until so much time has passed.
    static void RunSeconds(double seconds);
};

}  // namespace engine
