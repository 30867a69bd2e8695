// One frame of the program, in the order that everything relies on.
#pragma once

#include <functional>

#include "engine/core/enum_type.h"

namespace engine {

/// The stages of a frame at which other parts of the engine do their work.
NAMED_ENUM(FrameStage, int, Input, Animation, Cameras, Layout, Drawing)

class Frame {
public:
    /// `work` runs in every frame from now on, after what was added to that stage before.
    static void Add(FrameStage stage, std::function<void()> work);

    /// Runs one frame, in this order: first-frame hooks, input, answers, per-frame hooks, routines, animation, late
    /// hooks, cameras, layout, drawing, routines that wait for the end of the frame, work handed over by other threads,
    /// destruction.
    static void Run();
};

}  // namespace engine
