// Threads that compute while the game goes on. They never touch the game, its events or the engine's objects; what they
// found out they hand over through MainThread or their future. Nothing here waits for the outside world: the program's
// end waits for it.
#pragma once

#include <functional>
#include <future>
#include <memory>

namespace engine {

class Workers {
public:
    /// `work` runs on the next thread that is free. An error in it comes out of the future's get(). Dropping the future
    /// doesn't wait.
    template <class F>
    static auto Run(F work) {
        auto task = std::make_shared<std::packaged_task<std::invoke_result_t<F&>()>>(std::move(work));
        auto result = task->get_future();
        Add([task] { (*task)(); });
        return result;
    }

    /// For routines that wait for it.
    template <class T>
    static bool IsDone(const std::future<T>& work) {
        return work.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }

    /// Waits for all of it, so that a test's frames don't depend on the machine's speed.
    static void Finish();
    /// For tests that must repeat exactly: work is done inside Run, so that no order of events is left to the threads.
    static void SetRepeatable(bool isRepeatable);
    static bool AreRepeatable();
    /// The CPU time that such work has taken so far, which is no part of the frames in which it was done.
    static double MillisecondsWorkedInTurn();

private:
    static void Add(std::function<void()> work);
};

}  // namespace engine
