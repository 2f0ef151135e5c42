// The reward for the first recharge of a day. Its request has no record of its own, so the guild's answer hands it on.
#pragma once

#include "server/Answers.h"

namespace server {

void takeDailyRecharge(Player&, Answer&);

}    // namespace server
