// Runs frames while a test waits for other threads.
#pragma once

#include <chrono>
#include <thread>

#include "engine/program/test_frame.h"

namespace gridlane {

/// Runs frames until the condition holds. Returns false if that takes longer than even a busy machine could explain.
template <class F>
bool RunFramesUntil(F condition) {
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(90);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) {
            return false;
        }
        TestFrame::RunFrames(1);
        std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    return true;
}

}  // namespace gridlane
