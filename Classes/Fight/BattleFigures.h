// What a city's battle tells the server of itself, so that it can tell whether the result is possible: two rows of numbers, which
// have their names here. All are 0 until something happens. What is named by its place alone never changes.
#pragma once

#include "Classes/Fight/Field/Extremes.h"

#include <cstdint>
#include <cstring>

// Of the heroes of one class.
struct TowerFigures {
    int32_t longestCoolDownMs{}, shortestInterval{};    // of attacks; the second in thousandths of what the samples say
    int32_t hardestHit{}, weakestHit{};
    int32_t longestShot{}, widestRange{};
};

struct FightFigures {
    int32_t unused0{};
    int32_t seconds{};    // of the server, without pauses
    int32_t granaryLeft{}, warBook{}, deviceSeconds{}, always5 = 1, pausedMs{}, granaryFull{};
    int32_t escaped{};
    Extremes losses;    // of grain
    int32_t escapedAgain{}, granaryAtEnd{};

    int32_t energyAtStart{}, mostGained{}, leastGained{}, gains{}, gainsOfOthers{}, gainsOfBosses{}, energyGained{}, energyLeft{};
    int32_t unused22{};
    int32_t casts[3]{};
    int32_t hardestHitOfC{}, damageOfC{}, damageOfLastC{};
    int32_t secondsOfC{}, costOfC[2]{};
    int32_t workMsOfA{}, costOfA{}, spentOnA{};
    int32_t workMsOfB{}, damageMsOfB{}, spentOnB{}, radiusOfB{};

    int32_t towers[2]{};
    TowerFigures class0, class1, class3;
    int32_t unused59{};
    TowerFigures class2;
    int32_t unused66{};
    int32_t damage0{}, damage1{}, damage3{}, damage2{};    // by class
    int32_t always71 = 1;
};

// Of the ordinary enemies, or of the bosses.
struct EnemyTally {
    int32_t released{}, killed{}, escaped{}, unused3{};
    int32_t mostHealth{}, leastHealth{};
    Extremes hits;
    int32_t healthOfAll{};    // of both kinds; only the ordinary ones have it
    int32_t escapedHealth{}, escapedAgain{};
    Extremes losses;    // of grain
    int32_t secondsAlive{}, distance{};
};

struct EnemyFigures {
    EnemyTally ordinary, bosses;
    int32_t bossStunSeconds{};
    int32_t lord[2]{};    // where he stands
    int32_t roadStart[2]{}, roadLength{};
    int32_t released{}, unused41{};
};

template<class Figures, size_t N> void writeRow(int32_t (&row)[N], const Figures& figures) {
    static_assert(sizeof figures == sizeof row);
    std::memcpy(row, &figures, sizeof row);
}
template<class Figures, size_t N> Figures readRow(const int32_t (&row)[N]) {
    Figures figures;
    static_assert(sizeof figures == sizeof row);
    std::memcpy(&figures, row, sizeof row);
    return figures;
}
