#include "engine/program/main_thread.h"

#include <mutex>
#include <utility>
#include <vector>

#include "engine/core/log.h"

namespace engine {

namespace {

using Work = std::vector<std::function<void()>>;

/// Never destroyed: threads may hand over work until the process ends.
struct Queues {
    std::mutex mutex;
    Work posted;
    Work answers;
    Work answersOfWorkers;  // come after the others, so that the order never depends on who was quicker
    Work dueAnswers;        // the answers that came before this frame began
};
Queues& AllQueues() {
    static auto* queues = new Queues;
    return *queues;
}

thread_local bool t_runsFrames = false;

void RunAll(const Work& all) {
    for (const auto& work : all) {
        try {
            work();
        } catch (...) {
            Log::Exception("Work handed to the main thread");
        }
    }
}

}  // namespace

void MainThread::Post(std::function<void()> work) {
    std::lock_guard lock(AllQueues().mutex);
    AllQueues().posted.push_back(std::move(work));
}

void MainThread::Answer(std::function<void()> answer) {
    std::lock_guard lock(AllQueues().mutex);
    (t_runsFrames ? AllQueues().answers : AllQueues().answersOfWorkers).push_back(std::move(answer));
}

void MainThread::BeginFrame() {
    std::lock_guard lock(AllQueues().mutex);
    t_runsFrames = true;
    std::swap(AllQueues().dueAnswers, AllQueues().answers);
    for (auto& answer : std::exchange(AllQueues().answersOfWorkers, {})) {
        AllQueues().dueAnswers.push_back(std::move(answer));
    }
}

void MainThread::RunAnswers() {
    RunAll(std::exchange(AllQueues().dueAnswers, {}));
}

void MainThread::RunPosted() {
    Work posted;
    {
        std::lock_guard lock(AllQueues().mutex);
        posted.swap(AllQueues().posted);
    }
    RunAll(posted);
}

}  // namespace engine
