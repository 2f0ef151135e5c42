// Duels of all modes, by the game's own rules.
//
//     PVPFightInfo result = fight(sideOf(p), sideOf(*rival), arenaFight, newSeed());
//     if (result.isWin) result.booties = asBooties(giveDrop(p, drop, a));
//
// A side is a plain record: a mode may change its fighters first (a boss's HP, inspiration, a raid's buffs, the three who were
// picked), and may keep it. The same sides, type and seed give the same fight, so those are all that a replay needs to keep.
#pragma once

#include "Classes/public/PVPFightAttr.h"
#include "server/Kept.h"

namespace server {

class Player;
class World;

struct Side {
    int32_t roleId{};    // 0 for heroes of a table
    std::string name;
    int32_t level{}, power{};
    std::vector<PVPFightAttr> fighters;     // in their order
    std::vector<int32_t> mounts;            // item ids by place
    std::map<int32_t, float> beastBuffs;    // of his guild; they count against its beasts and in the guild war
    int32_t formation{};                    // as PVPSide takes it
    FIELDS(roleId, name, level, power, fighters, mounts, beastBuffs, formation)
};

struct TableHero {
    int32_t heroId{}, level{1}, star{}, awakening{1};
};

Side sideOf(const Player&);                                                      // or a rival: the line-up as it is now
Side sideOf(const std::string& name, const std::vector<TableHero>&);             // unknown heroes are left out
Side sideOfFighters(const std::string& name, std::vector<PVPFightAttr> made);    // by initMoshen, initSS and the like
// For each replay: the game knows by his name whose fight it shows, and he may have changed it since.
Side withTodaysName(Side kept, const World&);

int32_t newSeed();

// Who wins one duel after the other keeps nine tenths of his strength each time.
float freshness(int32_t wins);
Side tired(Side, int32_t wins);

struct FightRules {
    int killAt = 0;    // the enemy's action of this number kills, in each duel anew: a boss always wins
};

// The own side attacks, and stands left. The type is what the game knows the mode by. Booties are left to the mode.
PVPFightInfo fight(const Side& own, const Side& enemy, int32_t fightType, int32_t seed, const FightRules& = {});
// Four fights of two against two; none unless both sides have eight.
std::vector<PVPFightInfo> fightInPairs(const Side& own, const Side& enemy, int32_t fightType, int32_t seed);

PVPFightInfo seenByEnemy(PVPFightInfo);      // for the defender's replay, in which he stands left
int64_t damageDealt(const PVPFightInfo&);    // to a single enemy, such as a boss, in the unit of his HP

}    // namespace server
