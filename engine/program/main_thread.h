// How work comes to the main thread: the game, its events and the engine belong to it alone.
#pragma once

#include <functional>

namespace engine {

/// Both may be called on every thread. Work runs guarded, in the order in which it came.
class MainThread {
public:
    /// Runs at the end of the frame. What such work posts itself runs a frame later.
    static void Post(std::function<void()> work);
    /// Runs in the next frame, before the per-frame hooks. This is how loads, web requests and their stand-ins answer:
    /// never inside the call that asked, and never in its frame.
    static void Answer(std::function<void()> answer);

    /// For the frame loop.
    static void BeginFrame();
    static void RunAnswers();
    static void RunPosted();
};

}  // namespace engine
