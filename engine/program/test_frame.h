// For tests: an empty scene, clocks that only the test moves, and frames on demand.
#pragma once

#include <string>

#include "engine/program/clock.h"
#include "engine/program/frame.h"
#include "engine/scene/scene.h"

namespace engine {

/// class ShopTest : public testing::Test, protected TestFrame {};
///
/// A frame survives the errors in it and only logs them. So that no test passes over one, RunFrames throws as soon as
/// an exception has been logged that the test doesn't expect. One that is logged after the last frame, such as while
/// the scene is cleared, ends the program, and so fails the test, too.
class TestFrame {
public:
    TestFrame();
    ~TestFrame();
    TestFrame(const TestFrame&) = delete;
    TestFrame& operator=(const TestFrame&) = delete;

    static void RunFrames(int count, double secondsEach = 1.0 / 60);
    /// Runs frames until so much time has passed.
    static void RunSeconds(double seconds);

    /// From now on an exception is fine if its message contains these words.
    static void ExpectException(std::string words);
};

}  // namespace engine
