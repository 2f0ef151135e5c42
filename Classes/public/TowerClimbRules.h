// The tower climb: what its five towers differ in, and their floors. For the game and for our server.
#pragma once

#include "Classes/public/Kinds.h"
#include "Classes/public/names/RoleValues.h"

#include <vector>

namespace towers {

inline constexpr int count = 5, last = 4;    // the last one has floors of its own kind, and opens behind the others
inline constexpr int resetsADay = 2, rewardEvery = 5;

struct Messages {
    uint32_t fight, reset, buyReset, sweep;
};

struct Tower {
    // Role values: the server tells by them how far a player is.
    ROLE_ATTR_VALUES floor;     // of the running climb
    ROLE_ATTR_VALUES resets;    // left today
    ROLE_ATTR_VALUES best;      // the highest floor ever
    ROLE_ATTR_VALUES bought;    // resets, today
    const char* prices;         // the setting that lists what each reset of a day costs
    const char* sweptFrom;      // the setting of the floor from which he may sweep; null: any
    BuildingType door;          // opens with it
    GameMainLayerState page;
    Messages ask;
};
const Tower& tower(int type);    // the first one for a type that doesn't exist

struct Enemy {
    int heroId, level, pet;    // the pet is a row of PvpFifthTowerPetTableData, or 0
};
struct Floor {
    int number = 0, power = 0;
    std::vector<int> sweepDrops, fightDrops, rewardDrops;    // rewards are for every fifth floor
    std::vector<Enemy> enemies;
};
Floor floorOf(int type, int number);    // its number is 0 when there is none
int lastFloor(int type);
std::vector<Floor> rewardFloors(int type);

int resetPrice(int type, int bought);         // of the next one; 0: the list ends before
int resetsForSale(int type, int vipLevel);    // a day

}    // namespace towers
