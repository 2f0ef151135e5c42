// How often a player has shared something, for the event that pays for it.
#pragma once

#include "server/Answers.h"

namespace server {

void countShare(Player&, Answer&);

}    // namespace server
