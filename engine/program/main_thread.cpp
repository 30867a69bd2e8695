#include "engine/program/main_thread.h"

#include <mutex>
#include <vector>

#include "engine/core/log.h"

namespace engine {

namespace {

std::mutex s_mutex;
std::vector<std::function<void()>> s_posted;

}  // namespace

void MainThread::Post(std::function<void()> work) {
    std::lock_guard lock(s_mutex);
    s_posted.push_back(std::move(work));
}

void MainThread::RunPosted() {
    std::vector<std::function<void()>> posted;
    {
        std::lock_guard lock(s_mutex);
        posted.swap(s_posted);
    }
    for (const auto& work : posted) {
        try {
            work();
        } catch (...) {
            Log::Exception("Work handed to the main thread");
        }
    }
}

}  // namespace engine
