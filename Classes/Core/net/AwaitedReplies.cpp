#include "Classes/Core/net/AwaitedReplies.h"

#include <algorithm>

void AwaitedReplies::add(Awaited entry, int64_t milliseconds) {
    entry.until = machine->steadyMs() + milliseconds;
    entries_.push_back(std::move(entry));
}

void AwaitedReplies::dropLate() {
    entries_.remove_if([now = machine->steadyMs()](const Awaited& a) { return a.until <= now; });
}

bool AwaitedReplies::isDue(uint32_t reply) {
    dropLate();
    return std::ranges::find(entries_, reply, &Awaited::reply) != entries_.end();
}

std::optional<Awaited> AwaitedReplies::take(uint32_t reply) {
    dropLate();
    const auto at = std::ranges::find(entries_, reply, &Awaited::reply);
    if (at == entries_.end()) return std::nullopt;
    std::optional<Awaited> taken(std::move(*at));
    entries_.erase(at);
    return taken;
}
