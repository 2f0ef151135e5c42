/*
 * Collects log lines while a watch is on, except those that contain expected words. All calls
 * share one Watch under its lock, so lines may come from several threads. Call watch before
 * expect, because it clears the expected words too.
 */
#include "base/Complaints.h"

#include "base/Format.h"

#include <algorithm>
#include <mutex>
#include <utility>
#include <vector>

namespace {

struct Watch {
    std::mutex lock;
    bool on = false;
    std::vector<std::string> expected;
    std::string lines;
};

// Never destroyed: the network thread logs to the end.
Watch& theWatch() {
    static Watch& one = *new Watch;
    return one;
}

}    // namespace

void complaints::watch() {
    Watch& w = theWatch();
    const std::lock_guard guard(w.lock);
    w.on = true;
    w.lines.clear();
    w.expected.clear();
}

void complaints::expect(std::string words) {
    Watch& w = theWatch();
    const std::lock_guard guard(w.lock);
    w.expected.push_back(std::move(words));
}

std::string complaints::take() {
    Watch& w = theWatch();
    const std::lock_guard guard(w.lock);
    // Empties the lines but leaves the watch on and the expected words in force.
    return std::exchange(w.lines, {});
}

void complaints::note(std::string_view tag, std::string_view line) {
    Watch& w = theWatch();
    const std::lock_guard guard(w.lock);
    if (!w.on) return;
    const std::string whole = format("%s: %s", tag, line);
    // The words may also match the tag, as whole begins with it.
    if (std::ranges::any_of(w.expected, [&](const std::string& words) { return whole.find(words) != whole.npos; })) return;
    w.lines += (w.lines.empty() ? "" : "\n") + whole;
}
