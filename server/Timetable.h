// Calls what falls due by the server's clock: midnights, changes of phase, alarms and repeating calls.
#pragma once

#include "server/Exchange.h"

namespace server {

// Runs a function in an exchange of its own, at that time.
using Transact = std::function<void(int32_t time, const std::function<void(Exchange&)>&)>;

// All up to then, in order. Whoever is online while nobody could play begins one new day afterwards, like those who were away.
void runDue(Worlds&, int32_t present, bool couldPlay, const Transact&);
int32_t caughtUpFrom();    // while that runs: what was done before; else 0

void arrive(Player&, Answer&);                 // at his login: what he has missed, and then onLogin
void leave(Session&, Answer&);                 // the line is online no more
bool isBehind(const Player&, int32_t time);    // online, but his new day hasn't begun yet
void bringUpToDate(Player&, Answer&);

// Nobody could play since then: the machine was off, or its clock had been wrong. Whoever was in his first days, or had a card,
// goes on with them where he was.
void resumeDays(int32_t since, Answer&);

}    // namespace server
