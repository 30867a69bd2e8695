// Measures how much memory a journey uses, to find leaks.
#pragma once

#include <malloc.h>

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace gridlane {

/// The memory that the whole process has allocated and not freed.
inline double MegabytesInUse() {
#if __has_feature(address_sanitizer)  // the checked build has a heap of its own
    return static_cast<double>(__sanitizer_get_current_allocated_bytes()) / 1e6;
#else
    return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6;
#endif
}

}  // namespace gridlane
