/*
 * Runs work on a pool of threads or, in repeatable mode, on the calling thread before Add returns.
 * The pool's Add queues a piece under the mutex and wakes one thread, which takes the oldest piece
 * and runs it unlocked. Finish waits until the queue is empty and no piece is being run;
 * SetRepeatable calls it first, so that the pool is idle when the mode changes.
 */
#include "engine/program/workers.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/program/thread_time.h"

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
    void Finish() {
        std::unique_lock lock(m_mutex);
        m_finished.wait(lock, [this] { return m_waiting.empty() && m_working == 0; });
    }

private:
    void Work(const std::stop_token& stop) {
        while (true) {
            std::unique_lock lock(m_mutex);
            // The wait also succeeds when work is queued after a stop request, so the second check
            // is what drops the rest.
            if (!m_added.wait(lock, stop, [this] { return !m_waiting.empty(); }) || stop.stop_requested()) {
                return;
            }
            std::function<void()> work = std::move(m_waiting.front());
            m_waiting.pop_front();
            ++m_working;
            lock.unlock();
            work();
            // Frees what the work captured before it counts as done, so that none of it is still
            // held here when Finish returns.
            work = nullptr;
            lock.lock();
            if (--m_working == 0) {
                m_finished.notify_all();
            }
        }
    }

    std::mutex m_mutex;
    std::condition_variable_any m_added;
    std::condition_variable m_finished;
    int m_working = 0;
    std::deque<std::function<void()>> m_waiting;
    // Declared last and so destroyed first: the threads are joined while the mutex, the conditions
    // and the queue still exist.
    std::vector<std::jthread> m_threads;
};

Pool& ThePool() {
    static Pool pool;
    return pool;
}

std::atomic<bool> s_areRepeatable = false;
thread_local double s_millisecondsWorkedInTurn = 0;

}  // namespace

void Workers::Add(std::function<void()> work) {
    if (s_areRepeatable) {
        // With 5 ms counted and the clock at 100, start is 95. Nested work from 102 to 104 makes
        // the total 7, and the outer end at 106 makes it 11: 5 + 6.
        double start = ThreadMilliseconds() - s_millisecondsWorkedInTurn;  // nested work counts once
        work();
        s_millisecondsWorkedInTurn = ThreadMilliseconds() - start;
    } else {
        ThePool().Add(std::move(work));
    }
}

void Workers::SetRepeatable(bool isRepeatable) {
    Finish();
    s_areRepeatable = isRepeatable;
}

bool Workers::AreRepeatable() {
    return s_areRepeatable;
}

double Workers::MillisecondsWorkedInTurn() {
    return s_millisecondsWorkedInTurn;
}

void Workers::Finish() {
    ThePool().Finish();
}

}  // namespace engine
