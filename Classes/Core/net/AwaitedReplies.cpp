/*
 * Keeps requests in the order they were added, so the first match is the oldest; both lookups drop
 * late entries first.
 */
#include "Classes/Core/net/AwaitedReplies.h"

#include "stage/Director.h"

#include <algorithm>

void AwaitedReplies::add(Awaited entry) {
    constexpr double patience = 10;
    entry.until = stage::director().now() + patience;
    entries_.push_back(std::move(entry));
}

void AwaitedReplies::dropLate() {
    // Added at 5.0, an entry still counts at 15.0 and is dropped after that.
    entries_.remove_if([now = stage::director().now()](const Awaited& a) { return a.until < now; });
}

bool AwaitedReplies::isDue(uint32_t reply) {
    dropLate();
    return std::ranges::find(entries_, reply, &Awaited::reply) != entries_.end();
}

std::optional<Awaited> AwaitedReplies::take(uint32_t id) {
    dropLate();
    // Refusal 0 means none: without the test of id, 0 would match every such entry.
    const auto at = std::ranges::find_if(entries_, [id](const Awaited& a) { return a.reply == id || (id && a.refusal == id); });
    if (at == entries_.end()) return std::nullopt;
    std::optional<Awaited> taken(std::move(*at));
    entries_.erase(at);
    return taken;
}
