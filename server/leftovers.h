// What a player has earned or paid for in an event, a week or a season, and not taken in time, comes by mail. What is free for
// whoever comes doesn't.
//
//     static void end(Player& p, const Run& run, Answer& a) { deliverRest(p, run, {sockDrop}, a); }
//     HOOKS(onRunEnds(EventType::HappyPoints, end))
#pragma once

#include "server/events.h"
#include "server/goods.h"

namespace server {

void deliverRest(Player&, const std::string& title, Amounts, Answer&);
void deliverRest(Player&, const Run&, const Amounts&, Answer&);
void deliverRest(Player&, const Run&, const std::vector<int32_t>& drops, Answer&);

}    // namespace server
