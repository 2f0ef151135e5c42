/*
 * Keeps a list of the filled caches under one lock, so that empty() can reset them and the next
 * use fills them again.
 */
#include "Classes/public/TableCache.h"

#include <mutex>
#include <vector>

namespace {
struct Filled {
    std::recursive_mutex lock;    // one cache may be filled from others
    std::vector<TableCaches*> caches;
};
}    // namespace

static Filled& filled() {
    static Filled& all = *new Filled;    // outlives all that is static
    return all;
}

// Leaves the list, or empty() would later call into a destroyed cache.
TableCaches::~TableCaches() {
    const std::lock_guard lock(filled().lock);
    std::erase(filled().caches, this);
}

void TableCaches::fillOnce() {
    const std::lock_guard lock(filled().lock);
    // Another thread may have filled it while this one waited for the lock.
    if (filled_) return;
    fill();
    filled().caches.push_back(this);
    // Set last, because get() reads the flag without the lock: set earlier, it would let another
    // thread see a half-filled value.
    filled_ = true;
}

void TableCaches::empty() {
    const std::lock_guard lock(filled().lock);
    for (TableCaches* cache : filled().caches) {
        cache->filled_ = false;
        cache->drop();
    }
    filled().caches.clear();
}
