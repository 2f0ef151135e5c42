// What all screens of a battle show of a stronghold: whose it is, how it looks, whom it holds and what it gives.
#pragma once

#include "Classes/GameMain/Guild/PvpSiegelord/bonuses.h"
#include "protocol/citywarmap.h"

struct CityFightBuildingTableData;

namespace strongholds {

inline constexpr int keep = 10, gate = 6, attackersCamp = 1, defendersCamp = 11;
inline constexpr int mages = 7, archers = 8, catapults = 9;    // what defenders build
inline constexpr bool isBuilt(int type) { return type >= mages && type <= catapults; }

enum Side : int { Attacks, Defends };    // of the player

// The flag says that the attackers hold it.
inline bool isOwn(bool sideFlag, int side) { return (side == Defends) != sideFlag; }
inline bool isOwnGround(int atlasId, int side) { return (side == Defends) == (atlasId > 3); }    // where his troops line up

const CityFightBuildingTableData* buildingOf(int type, int level);    // null: an empty spot
inline const CityFightBuildingTableData* buildingOf(const CFamilyCityFightCityAtlasInfo& a) {
    return buildingOf(a.type, a.level);
}
std::string placeOf(int atlasId);    // empty without a row
std::string nameOf(int atlasId);
int capacityOf(const CFamilyCityFightCityAtlasInfo&);    // the attackers make a camp of the gate
int membersIn(const CFamilyCityFightCityAtlasInfo&);

std::vector<WarBonus> bonusesOf(const CityFightBuildingTableData&, bool againstOthers = true);    // the first two are shown

}    // namespace strongholds
