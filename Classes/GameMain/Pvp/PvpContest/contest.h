// What the screens of the contest share.
#pragma once

#include "protocol/contest.h"

namespace contest {

bool hasEndurance(int cost);    // else he is offered some
void takeRevenge(const ROLE_REVENGE_REPORT&);
void tell(const char* event, int value);         // the statistics
void count(const char* event, int times = 1);    // tells how often it has happened today
void countRobberies();                           // those that have come since it was done last

}    // namespace contest
