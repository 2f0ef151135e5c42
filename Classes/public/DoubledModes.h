// The events that double the coins of a mode: our server pays by them, and the game marks what they double.
#pragma once

#include "Classes/public/names/EventType.h"

inline constexpr ActivityType doublesArena[] = {EventType::DoubleArena, EventType::DoubleOther};
inline constexpr ActivityType doublesContest[] = {EventType::DoubleArena, EventType::DoublePvp};
