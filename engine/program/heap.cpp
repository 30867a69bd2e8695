// The memory that new and malloc hand out, set up before main() in every program of ours.
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdlib>

namespace engine {

namespace {

/// One heap for all threads, in pages of 2 MB, which keeps what is freed. On a virtual machine a page may take 20 µs to
/// fetch: with the usual ones of 4 kB that was half of a start. And software drawing frees tens of megabytes after each
/// frame, only to need them for the next one.
bool SetUpHeap() {
    constexpr int kRoom = 512 << 20;         // takes no memory until it is used
    constexpr int kLargestPiece = 32 << 20;  // larger ones are fetched and given back by themselves
    constexpr int kUsualPadding = 128 << 10;
    mallopt(M_ARENA_MAX, 1);  // else each thread has a heap of its own, and keeps the most that it has ever needed
    mallopt(M_TRIM_THRESHOLD, -1);
    mallopt(M_MMAP_THRESHOLD, kLargestPiece);
    void* begin = sbrk(0);
    mallopt(M_TOP_PAD, kRoom);
    void* volatile first = std::malloc(1 << 20);  // makes the room
    std::free(first);
    mallopt(M_TOP_PAD, kUsualPadding);
    madvise(begin, static_cast<char*>(sbrk(0)) - static_cast<char*>(begin), MADV_HUGEPAGE);
    return true;
}

const bool s_isSetUp = SetUpHeap();

}  // namespace

}  // namespace engine
