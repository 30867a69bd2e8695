// Small numbers for threads, for logs.
#pragma once

namespace gridlane {

/// The number of the calling thread; the main thread is 1.
int ThreadNumber();

}  // namespace gridlane
