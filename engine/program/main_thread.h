// Hands work to the main thread: the game, its events and the engine belong to it alone.
#pragma once

#include <functional>

namespace engine {

/// Post and Answer may be called on every thread. Work runs in the order in which it came, and an error ends only the
/// piece of work that raised it.
class MainThread {
public:
    /// Runs `work` at the end of the frame. Work that is posted by such work runs a frame later.
    static void Post(std::function<void()> work);
    /// Runs `answer` in the next frame, before the per-frame hooks. This is how loads, web requests and their stand-ins
    /// answer: never inside the call that asked, and never in the same frame.
    static void Answer(std::function<void()> answer);

    /// Only the frame loop calls these.
    static void BeginFrame();
    static void RunAnswers();
    static void RunPosted();
};

}  // namespace engine
