#include "engine/program/workers.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

namespace {

/// Lives as long as the process; at its end the threads finish what they are at and drop the rest.
class Pool {
public:
    Pool() {
        unsigned cores = std::thread::hardware_concurrency();
        for (unsigned i = 0; i < std::max(2u, cores - 1); ++i) {
            m_threads.emplace_back([this](const std::stop_token& stop) { Work(stop); });
        }
    }
    ~Pool() {
        for (std::jthread& thread : m_threads) {
            thread.request_stop();
        }
    }
    void Add(std::function<void()> work) {
        {
            std::lock_guard lock(m_mutex);
            m_waiting.push_back(std::move(work));
        }
        m_added.notify_one();
    }

private:
    void Work(const std::stop_token& stop) {
        while (true) {
            std::unique_lock lock(m_mutex);
            if (!m_added.wait(lock, stop, [this] { return !m_waiting.empty(); }) || stop.stop_requested()) {
                return;
            }
            std::function<void()> work = std::move(m_waiting.front());
            m_waiting.pop_front();
            lock.unlock();
            work();
        }
    }

    std::mutex m_mutex;
    std::condition_variable_any m_added;
    std::deque<std::function<void()>> m_waiting;
    std::vector<std::jthread> m_threads;
};

}  // namespace

void Workers::Add(std::function<void()> work) {
    static Pool pool;
    pool.Add(std::move(work));
}

}  // namespace engine
