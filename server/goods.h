// What players get, and how the game hears of it. Every feature that gives something does it here.
#pragma once

#include "protocol/reward.h"
#include "server/Answers.h"

namespace server {

void give(Player&, const RewardItem&, Answer&);    // the kind is that of the drop tables

}    // namespace server
