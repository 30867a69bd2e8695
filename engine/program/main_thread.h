// How other threads hand over work: the game, its events and the engine belong to the main thread.
#pragma once

#include <functional>

namespace engine {

class MainThread {
public:
    /// Callable on every thread. The work runs at the end of the frame, in the order in which it came; what it posts
    /// itself runs a frame later.
    static void Post(std::function<void()> work);

    /// For the frame loop.
    static void RunPosted();
};

}  // namespace engine
