// What a tower is built from. Each kind of battle has its own way to these.
#pragma once

#include <cstdint>

class Hero;

struct TowerValues {
    int heroId = 0;
    int64_t heroUuid = 0;    // 0: he isn't in the bag
    bool lent = false;
    int awakening = 0;
    int form = 0;

    int baseAttack = 0;    // his fight points
    int attack = 0;        // with all that raises it
    float range = 0, attackCd = 0;
    int buffId = 0;    // of the weather

    int heightSpineId = 0;    // the row that says from how high he shoots
    int strengthLevel = 0;    // 1 to 3 have a mark
};

// One of the bag, also a lent one.
TowerValues towerOfHero(const Hero&, int fightPoints, int form);

// One whom a guild gate has standing. Only the rest of a level by 5 counts.
struct JobLevels {
    int range = 0, speed = 0, attack = 0;
};
TowerValues towerOfSubstitute(int heroId, int fightPoints, int form, int strengthLevel, const JobLevels&);

TowerValues towerOfCityFight(int heroId, int fightPoints, int form, int weatherId = 0);
