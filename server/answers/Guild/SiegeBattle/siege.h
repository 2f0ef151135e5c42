// The battles of today's war in which players take part, and the reports of the last ones.
#pragma once

#include "server/answers/Guild/SiegeBattle/fights.h"

namespace server {

const Siege* siegeOf(int32_t cityId, const World&);    // null: there is none
Siege newSiege(int32_t cityId);                        // nobody has built or stands there yet
Siege& siegeToChange(int32_t cityId, Answer&);
int32_t siegeWith(int32_t roleId, const World&);    // the city for which his troop fights; 0: none

// Who may hear and decide.
bool defends(const Guild&, int32_t cityId, const World&);
bool takesPart(const Guild&, int32_t cityId, const World&);    // in its battle of today
std::vector<Player*> signedUpPlayers(int32_t cityId, const World&);
std::vector<Player*> audienceOf(int32_t cityId, const World&);          // these, and who only watches
bool isOnDefendersSide(const Player&, int32_t cityId, const World&);    // one of the audience
void tellPlace(int32_t cityId, const CityFightRolePlaceData& from, const CityFightRolePlaceData& to, Answer&);

// ---- Reports, until the next battles begin

struct SiegeGuild {
    int64_t id{};    // 0: the city's garrison
    std::string name, flagWord;
    int32_t exp{};
    FIELDS(id, name, flagWord, exp)
};

struct SiegeRound {
    std::map<int32_t, Troop> troops;          // as they marched
    std::map<int32_t, int32_t> provisions;    // that each has used up
    std::vector<SiegeFight> onRoads, atStrongholds;
    std::map<int32_t, Stronghold> strongholds;    // as they were then
    FIELDS(troops, provisions, onRoads, atStrongholds, strongholds)
};

struct SiegeReport {
    SiegeGuild attacker, defender;
    int32_t outcome{};
    std::vector<SiegeRound> rounds;
    FIELDS(attacker, defender, outcome, rounds)
};

const SiegeReport* reportOf(int32_t cityId, const World&);    // null: there was no battle
SiegeReport& reportToChange(int32_t cityId, Answer&);
void beginReport(int32_t cityId, Answer&);    // of a battle that nobody watches too
void forgetReports(Answer&);
SiegeGuild sideOfBattle(int32_t cityId, bool defends, const World&);
STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS fightRecord(const SiegeFight&, const SiegeReport&, bool seenByDefender,
                                                           const World&);

// ---- Members whom no player leads

void letLordsSignUp(int32_t cityId, Answer&);              // of both guilds, if they have no other battle
void letLordsChoose(int32_t cityId, Answer&);              // where they march
void fillSpots(int32_t cityId, Answer&);                   // on which nobody has built
void tellMove(int32_t cityId, int32_t roleId, Answer&);    // to all players of his guild who fight there

}    // namespace server
