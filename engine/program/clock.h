// All clocks of the program, in seconds. They stand still within a frame, except RealTime and the calendar.
#pragma once

#include <cstdint>

#include "engine/core/date_time.h"

namespace engine {

class Clock {
public:
    static double GameTime();  // scaled by TimeScale
    static float FrameTime();  // what this frame adds to the game time
    static double UnscaledTime();
    static float UnscaledFrameTime();
    static double RealTime();      // since the program's start; moves on within a frame, too
    static double PausableTime();  // stands still while the program is paused
    static DateTime UtcNow();
    static DateTime LocalNow();
    static int64_t Frame();  // frames begun so far

    static float TimeScale();
    static void SetTimeScale(float scale);  // 0 stops the game time

    /// The frame loop calls it when a new frame begins.
    static void BeginFrame();
    static void SetPaused(bool paused);

    /// For tests: from here on time passes only by Advance, and the calendar shows `utc`.
    static void StopAt(DateTime utc);
    static void Advance(double seconds);
    static void RunFreely();
};

}  // namespace engine
