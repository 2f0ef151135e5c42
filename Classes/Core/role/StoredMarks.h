// What red dots ask of the role's stored settings. Their keys are built once for each role: dots are asked for after nearly
// every message.
#pragma once

#include <string>
#include "Classes/public/Kinds.h"

using RoleKey = std::string (*)();    // one of RoleKeys

const std::string& keyOf(RoleKey);
const std::string& keyOf(std::string (*key)(int), int of);
int storedMark(RoleKey, int never);
int storedMark(std::string (*key)(int event), int event, int never);

// The hub stores the server second at which the player opens an entry: from the next one on it is not new any more...
bool isNewEntry(RoleKey);
// ...but some are, every day.
bool isNewToday(RoleKey);
// Other events store the begin of the one that was open then.
bool isNewEvent(RoleKey, ActivityType);

void noteVisit(const std::string& key);    // stores the server second under it
