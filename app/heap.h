// How the desktop program keeps its heap; the bench measures with the same.
#pragma once

#include <malloc.h>

// Software OpenGL takes memory for every batch and frees it with the frame. A heap that gave it back to the system each time
// would spend most of a battle's frame in page faults.
inline void keepFreedMemory() {
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
}
