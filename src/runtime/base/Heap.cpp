/*
 * Tunes how glibc's allocator returns freed memory; with other C libraries both functions do
 * nothing.
 */
#include "runtime/base/Heap.h"

#include <cstdlib>

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace rt {

void trimHeap() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

void returnLargeBlocksAtOnce() {
#ifdef __GLIBC__
    constexpr int large = 128 * 1024;
    // Blocks from this size on get a mapping of their own, which free() unmaps at once. Setting
    // the threshold also stops glibc from raising it by itself.
    mallopt(M_MMAP_THRESHOLD, large);
    mallopt(M_TRIM_THRESHOLD, 8 * large);
#endif
}

}  // namespace rt
