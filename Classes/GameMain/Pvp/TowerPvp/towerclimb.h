// What the screens of the tower climb know together.
#pragma once

#include "Classes/public/TowerClimbRules.h"
#include "protocol/tower.h"

// How far the player is in a tower.
struct Climb {
    int floor, best;        // of this climb, and ever
    int resets;             // left today
    int bought, forSale;    // resets, today
    bool isBehind() const { return floor < best; }
};
Climb climbOf(int tower);
int vipWithMoreResets(int tower);        // 0: no level has more for sale
std::string whenDoorOpens(int tower);    // empty once it is open

bool isFloorTaken(int tower, int floor);    // its reward
bool floorRewardWaits();                    // in the tower in which he is

// What a sweep has brought: ingots, experience and silver, then the things, each once.
std::vector<FightBooties> lootOf(const std::vector<TowerBooties>&);
void reportSweep();

void enterLastTower();    // it has no door: the choice leads there
class MessageHandlerInterface;
void askForSweep(MessageHandlerInterface& asker, int tower);
