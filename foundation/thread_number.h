// Small numbers for threads, for logs.
#pragma once

namespace gridlane {

/// The main thread is 1.
int ThreadNumber();

}  // namespace gridlane
