// A clock for timing single frames, which doesn't count the time that other programs take.
#pragma once

#include <ctime>

namespace engine {

/// The CPU time that the calling thread has used.
inline double ThreadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

}  // namespace engine
