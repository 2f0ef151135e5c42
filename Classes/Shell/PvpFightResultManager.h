// For developers: fights one hero against another without server or screen, when the scene file "PvpFight" is there.
//
//     fightTimes = 3
//     redHeroID = 25001        and redHorseID, redLevel, redSkillId; the same for black
//     bLog = 1                 each step, and not only the sum
#pragma once

struct PvpFightResultManager {
    static bool testPvpFight();    // true: it has written fightResult.txt into the writable folder, and the program is to end
};
