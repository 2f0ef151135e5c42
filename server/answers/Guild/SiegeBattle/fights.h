// How the troops of a battle fight: with their line-ups, their soldiers, and what towers and engines add. All that a replay needs
// is kept until the next war.
#pragma once

#include "protocol/citywarreport.h"
#include "server/Fight.h"
#include "server/answers/Guild/SiegeBattle/battle.h"
#include "server/citywar.h"

namespace server {

// As a troop goes into a fight. What towers and engines add is in per cent.
struct SiegeFighter {
    int32_t roleId{}, lineup{};    // the round from which he fights in it; 0: a lord's, all battle long
    int32_t soldiers{};            // that each of his heroes leads, in per cent of what his rank allows
    int32_t rank{};
    int32_t engine{};    // the kind that his troop has spent; 0: none
    int32_t attack{}, armor{}, hp{}, speed{};
    FIELDS(roleId, lineup, soldiers, rank, engine, attack, armor, hp, speed)
};

struct SiegeDuel {
    int32_t attacker{}, defender{};            // by their place in the fight
    int32_t attackerWins{}, defenderWins{};    // so many has each won in a row: they tire
    int32_t seed{};
    bool attackerWon{};
    FIELDS(attacker, defender, attackerWins, defenderWins, seed, attackerWon)
};

struct SiegeFight {
    int32_t stronghold{};
    std::vector<SiegeFighter> attackers, defenders;
    std::vector<SiegeDuel> duels;
    FIELDS(stronghold, attackers, defenders, duels)

    bool attackersWon() const { return !duels.empty() && duels.back().attackerWon; }
    const SiegeFighter* fighter(int32_t roleId) const;    // null: he isn't in it
    bool fell(int32_t roleId) const;
    int32_t winsOf(int32_t roleId) const;
};

// The earlier ones of this round may have cost a troop its last engine.
SiegeFight fightOut(const Siege&, const Clash&, const std::vector<SiegeFight>& earlier, Answer&);
int32_t enginesSpentBy(int32_t roleId, const std::vector<SiegeFight>&);                    // none where he found no enemy
PVPFightInfo replayOf(const SiegeFight&, size_t duel, const World&);                       // seen by the attacker
std::vector<STRUCT_FAMILY_CITY_FIGHT_DETAILS> duelsOf(const SiegeFight&, const World&);    // and who had no enemy

// ---- The troops of a battle: members of both guilds, and the garrisons of cities that nobody holds

inline constexpr int32_t lastOfGarrison = 99;    // no player has such an id
std::vector<int32_t> garrisonTroops(int32_t cityId, Answer&);
CFamilyCityFightCityAtlasRoleInfo troopRecord(int32_t roleId, const World&);

void sendLineup(const Player&, int32_t round, Answer&);    // the troop fights with it from then on
void forgetLineups(Answer&);                               // of the last battles
int32_t armSome(const Siege&, int32_t most, Answer&);      // of those without a line-up; 0: all have one

}    // namespace server
