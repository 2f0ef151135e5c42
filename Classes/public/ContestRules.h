// The contest's numbers, for the game and for our server.
#pragma once

#include "Classes/public/FightBoxes.h"
#include "Classes/public/Kinds.h"

#include <cstdint>
#include <vector>

namespace contest {

inline constexpr ROLE_ATTR_VALUES enduranceTime{29};    // when the last point came back
inline constexpr int mostEndurance = 30, secondsAPoint = 1800;
inline constexpr int fightCost = 4, plunderCost = 2;    // endurance
inline constexpr int refreshPrice = 10;                 // ingots, for another offer in the exchange

enum ReportKind : int32_t { BeatenOff, Lost, Robbed };
int ransomOf(int coins);    // ingots for what was robbed

const std::vector<FightBox>& boxes();

// A preview of what victories bring at the player's level; 0: none.
int dropAtLevel(int level);

}    // namespace contest
