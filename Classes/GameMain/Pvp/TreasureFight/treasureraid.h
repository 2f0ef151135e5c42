// What the screens of the raids know together.
#pragma once

#include "Classes/Core/role/RoleRaid.h"
#include "Classes/public/RaidRules.h"
#include "base/Callback.h"
#include "protocol/treasureraid.h"

raid::State& raidState();                          // of the map on which the player is
std::string nameOfStage(int cityId, int stage);    // empty for an unknown one
int tokensHeld();
inline constexpr int endless = -1;
int tokensForSale(), tokensOnSale();    // a day, and still today
int cityWithoutOpponent();              // of those that a sweep takes; 0: each has one

bool clearsRaidMap(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE&);
void watchRaidFight(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE&);

// On the raid's map, while it lives.
void redrawRaidMap();
void refreshRaidTotals();
void sweepRaidMap();                            // begins, once an opponent stands in each of its cities
void refillRaidStage(int cityId, int stage);    // its set-up, while that is shown

void showTreasures(std::vector<FightBooties> treasures, const Callback<>& done);    // one after the other
