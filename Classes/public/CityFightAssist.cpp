/*
 * Calculates titles, morale and fight points for the guilds' war. The title and a hero's quality
 * give his number of soldiers; the camp's attributes and the morale turn these into points, summed
 * over the heroes in the line-up.
 */
#include "Classes/public/CityFightAssist.h"

#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/CountOn.h"
#include "base/Whole.h"

CityFightTitleLvTableData* CityFightAssist::getFamilyerTitleDataByExp(int exp) {
    CityFightTitleLvTableData* reached = nullptr;
    for (auto [id, row] : CityFightTitleLvTableData::dataMap) {
        // Rows must come with rising experience, since the search ends at the first one out of
        // reach. If that is the very first row, the result is null.
        if (row->experience > exp) break;
        reached = row;
    }
    return reached;
}

float CityFightAssist::calcShiQiByLiangCaoNum(int grain) { return grain <= 0 ? 0 : grain < 100 ? float(grain) / 200 : 1; }

int CityFightAssist::getHeroCarrySoldierCount(int titleId, int quality) {
    if (const CityFightTitleLvTableData* title = CityFightTitleLvTableData::getById(titleId))
        for (const CarrySoldierData& carried : title->carrySoldiers)
            if (carried.quality == quality) return carried.soldiers;
    return 0;
}

int CityFightAssist::calcCityFightSoldierFightPoint(const RoleItemsAttr& bag, float morale, int titleId, int campLevel) {
    const CityFightXianZhenYingTableData* camp = CityFightXianZhenYingTableData::getById(campLevel);
    if (morale <= 0 || !camp) return 0;
    int sum = 0;
    for (const auto& [uuid, hero] : bag.heroes) {
        if (!hero->inLineup() || !hero->itemRow) continue;
        const float soldiers = float(getHeroCarrySoldierCount(titleId, hero->itemRow->quality));
        // Morale is a percentage here and counts up to 100: 10 soldiers with an attack of 30 at
        // morale 50 give 10 * 30 * 50 / 100 = 150.
        const auto all = [&](int each) { return toInt(soldiers * float(each) * std::min(morale, 100.0f) / 100); };
        if (soldiers > 0)
            countOn(sum, RoleAssist::calculateFightPoint_Hero_By_Value(
                             {.attack = all(camp->attack), .armor = all(camp->armor), .hp = all(camp->hp)}));
    }
    return sum;
}

int CityFightAssist::getCityFightBuildIndexByTypeAndLevel(int type, int level) {
    // Levels stay below 100, so two buildings can't share an index: type 3 at level 12 is 312.
    return type >= 1 && type <= 9 && level >= 0 && level <= 30 ? type * 100 + level : -1;
}
