// The war of guilds for cities, one a day: its clock, who holds which city and who wants it, and what everybody owns. Whoever
// plays hears of each change that is made here.
#pragma once

#include "Classes/public/CityWar.h"
#include "protocol/citywar.h"
#include "server/Clock.h"
#include "server/guilds.h"

namespace server {

// ---- The clock

extern const Mode cityWar;    // "peace", "declare", "great", "declared", "build", "signup", "lineup", "battle"

struct WarClock {
    int32_t phase, end;    // citywar::Phase
    int32_t secondsLeft() const { return std::max(end - now(), 0); }
};
WarClock warClock(const World&);

// While there are battles, they set the clock. It stands at Over until they begin to, and again once they end.
void beginBattlePhase(int32_t phase, Seconds lasts, Answer&);
void endBattles(Answer&);

// ---- Cities

struct CityBid {
    int64_t guild{};
    int32_t amount{};
    int32_t officer{}, at{};    // who has raised it last, and when
    FIELDS(guild, amount, officer, at)
};

enum BattleResult : int32_t { NotFought, Held, Taken };

struct WarCity {
    int64_t holder{};                 // a guild; 0: only its garrison is there
    int32_t governor{};               // one of its members
    std::vector<CityBid> bids;        // of today's declaration, the highest first
    int64_t attacker{};               // the guild that has won it; 0: nobody
    std::vector<int32_t> signedUp;    // members of both guilds
    int32_t result{};                 // of today's battle
    int64_t defender{};               // who held it until then
    FIELDS(holder, governor, bids, attacker, signedUp, result, defender)
};

const std::map<int32_t, WarCity>& warCities(const World&);    // by the ids of their table
WarCity& cityToChange(int32_t cityId, Answer&);               // it must be one of these
std::vector<int32_t> citiesOf(const Guild&, const World&);
int32_t targetOf(const Guild&, const World&);               // the city that it has declared war on; 0: none
void letLordsDeclare(int chance, Answer&);                  // in per cent: each guild of lords that may
void appoint(int32_t cityId, int32_t governor, Answer&);    // 0: nobody
void decideBattle(int32_t cityId, bool taken, Answer&);     // hands the city over

bool isHeldByBattle(int32_t roleId, const World&);    // he has signed up: until it ends he can't leave his guild

// ---- What guilds and members own, by citywar::Resource

int32_t stockOf(const Player&, int32_t resource);    // his own, or that of his guild
int32_t stockOf(const Guild&, int32_t resource, const World&);
void addToStock(Player&, int32_t resource, int32_t amount, Answer&);
void addToStock(const Guild&, int32_t resource, int32_t amount, Answer&);

// ---- What replies say

CFamilyCityFightRoleDetails warDetailsOf(const Player&);
CFamilyCityFightTaiShou governorRecord(const Player*);
std::vector<CFamilyCityFightApplyFamilyInfo> applicantsFor(int32_t cityId, const World&);

// For HOOKS: he fights for this city now, and for no other.
inline constinit Hook<Player&, int32_t, Answer&> onSignedUp;
// His tasks and what waits for him.
inline constinit Hook<const Player&, STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE&> completesWarSummary;

}    // namespace server
