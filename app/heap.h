// How programs keep their heap.
#pragma once

#include <malloc.h>

// What the address sanitizer is told, unless ASAN_OPTIONS says more. Freed memory is kept, and used again sooner: fresh pages
// cost a quarter of the time. Nor does each allocation note all thirty functions that led to it.
#define SANITIZED_HEAP "quarantine_size_mb=64:allocator_release_to_os_interval_ms=-1:malloc_context_size=12"

// Software OpenGL takes memory for every batch and frees it with the frame. A heap that gave it back to the system each time
// would spend most of a battle's frame in page faults.
inline void keepFreedMemory() {
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
}
