// Threads that compute while the game goes on. Work on them never touches the game, its events or the engine's objects,
// and hands over its result through MainThread or its future. It must not wait for the outside world, because the
// program waits for it at its end.
#pragma once

#include <functional>
#include <future>
#include <memory>

namespace engine {

class Workers {
public:
    /// Runs `work` on the next thread that is free. An error in it is thrown by the future's get(). Dropping the future
    /// doesn't wait for the work.
    template <class F>
    static auto Run(F work) {
        auto task = std::make_shared<std::packaged_task<std::invoke_result_t<F&>()>>(std::move(work));
        auto result = task->get_future();
        Add([task] { (*task)(); });
        return result;
    }

    /// Whether the work is done, for routines that wait for it.
    template <class T>
    static bool IsDone(const std::future<T>& work) {
        return work.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }

    /// Waits for all work, so that a test's frames don't depend on the machine's speed.
    static void Finish();
    /// For tests that must repeat exactly: Run then does the work itself before it returns, so that the order of events
    /// doesn't depend on threads.
    static void SetRepeatable(bool isRepeatable);
    static bool AreRepeatable();
    /// The CPU time, in milliseconds, that work done inside Run has taken so far. Whoever measures frames leaves it
    /// out.
    static double MillisecondsWorkedInTurn();

private:
    static void Add(std::function<void()> work);
};

}  // namespace engine
