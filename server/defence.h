// In which order a player's eight heroes fight for him in the cross-server modes. A mode keeps the order that he has set; since
// then his line-up may have changed.
#pragma once

#include "server/Fight.h"

namespace server {

std::vector<int64_t> defenceOf(const Player&, std::vector<int64_t> order);             // newcomers take the free places
std::vector<int32_t> newcomersTo(const Player&, const std::vector<int64_t>& known);    // hero ids; none when nobody is known
Side sideInOrder(const Player&, const std::vector<int64_t>& order);                    // of the line-up's uuids

}    // namespace server
