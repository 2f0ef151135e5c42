// Whether a tap does anything that a player can notice.
#pragma once

#include <cstdint>
#include <functional>
#include <unordered_map>

namespace play {

// All that is to be seen: of each node its place, and what it shows.
using Impression = std::unordered_map<uint64_t, uint64_t>;
Impression impression();

// True when `act` has sent nothing to the server, and everything looks as it would have without it. Takes a second of the game's
// time, or six.
bool changesNothing(const std::function<void()>& act);

}    // namespace play
