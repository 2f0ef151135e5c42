/*
 * Lays out the rows for cities, defence points, buildings and siege machines. The records before
 * the first table are elements of vectors inside those rows, so their numbers start again at 1 and
 * count the parts of one element, not the columns of a file.
 */
#include "Classes/public/StaticData/CityWarMapTables.h"

void CityToResBuff::columns(csv::Columns& c) { c(1, wood)(2, iron)(3, stone)(4, fodder); }

void CityFightBuildingBuffValue::columns(csv::Columns& c) { c(1, buff)(2, percent); }

void MachineToRoleAttrBuff::columns(csv::Columns& c) { c(1, kind)(2, percent); }

void MachineToBuildingDamageBuff::columns(csv::Columns& c) { c(1, building)(2, percent); }

TABLE(CityFightCityTableData)
void CityFightCityTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, level)(4, namePicture)(5, icon)(6, picture)(7, background)(8, unused8)(9, x)(10, y);
    c(11, unused11)(12, faBuildLimit)(13, gongBuildLimit)(14, paoBuildLimit)(15, guildLevel)(16, minBid)(17, capacity);
    c(18, unused18)(19, winReward)(20, resources)(21, unused21)(22, unused22)(23, unused23)(24, owner)(25, unused25);
    // An array of fifteen lists, so the row runs on to column 40 (26 + 15 - 1).
    c(26, unused26);
}

TABLE(CityFightAtlasTableData)
void CityFightAtlasTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, place)(4, links1)(5, links2)(6, unused6)(7, unused7)(8, supplyLimit);
}

TABLE(CityFightBuildingTableData)
void CityFightBuildingTableData::columns(csv::Columns& c) {
    // The costs belong to the upgrade, not to the row's own level: row 703 is type 7 at level 3
    // and holds the price of level 4.
    c(1, id)(2, ownSidePicture)(3, otherSidePicture)(4, pictureA)(5, pictureB)(6, name)(7, maxRoles)(8, woodCost);
    c(9, ironCost)(10, stoneCost)(11, buffs);
}

TABLE(CityFightBuildingBuffTableData)
void CityFightBuildingBuffTableData::columns(csv::Columns& c) { c(1, id)(2, targetKind)(3, textId); }

TABLE(CityFightMachineTableData)
void CityFightMachineTableData::columns(csv::Columns& c) {
    c(1, id)(2, icon)(3, name)(4, description)(5, unused5)(6, specialText)(7, woodCost)(8, ironCost)(9, stoneCost);
    c(10, roleAttrBuffs)(11, buildingDamageBuffs);
}
