/*
 * Numbers each thread on its first call and keeps the number for the thread's lifetime.
 */
#include "foundation/thread_number.h"

#include <unistd.h>

#include <atomic>

namespace gridlane {

int ThreadNumber() {
    static std::atomic<int> last = 1;
    // On Linux the main thread's id equals the process id; the others count up from 2.
    thread_local const int number = gettid() == getpid() ? 1 : ++last;
    return number;
}

}  // namespace gridlane
