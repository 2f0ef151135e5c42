// How often a player has shared something, for the event that pays for it.
#pragma once

#include "server/Answers.h"

namespace server {

void countShare(Player&, Answer&);    // his first of the day
void countGuest(Player&, Answer&);    // whoever enters his code counts as a share, too

}    // namespace server
