// Counts how often a piece of work asks for memory. Only builds with the address sanitizer can tell; in others it is never.
#pragma once

#include <cstddef>
#include <cstdlib>

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>

inline size_t& allocations() {
    static size_t count = 0;
    static const int counts =
        __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++count; }, [](const volatile void*) {});
    if (!counts) std::abort();
    return count;
}
#else
inline size_t& allocations() {
    static size_t count = 0;
    return count;
}
#endif

template<class F> size_t allocationsOf(F work) {
    const size_t before = allocations();
    work();
    return allocations() - before;
}
