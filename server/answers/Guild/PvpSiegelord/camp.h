// What a member of a guild has in its camp.
#pragma once

#include "server/citywar.h"

struct CityFightMachineTableData;
struct CityFightTitleLvTableData;

namespace server {

struct Armoury {
    std::map<int32_t, int32_t> engines;    // by kind
    int32_t carried{};                     // the kind that his troop takes along; 0: none
    int32_t day{}, built{};                // on that day
    FIELDS(engines, carried, day, built)
};
KEPT(Armoury, "siegearmoury")

const CityFightTitleLvTableData* militaryRankOf(const Player&);
int32_t figureOf(const Player&);    // of the master whom he shows: a row of SpineTableData
void tellGuildRanks(const Player&, Answer&);

// What guilds have done in the war today, for the tasks of their members: rows of CityFightTaskTableData.
enum class WarDeed : int32_t { SignUp = 1, BeatTroop, March, ChallengeGovernor, BeatBandits, BuildEngine };
void didInWar(const Guild&, WarDeed, int32_t count, Answer&);

}    // namespace server
