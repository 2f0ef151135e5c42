// Rules of the guilds' war for cities.
#pragma once

class RoleItemsAttr;
struct CityFightTitleLvTableData;

class CityFightAssist {
public:
    static CityFightTitleLvTableData* getFamilyerTitleDataByExp(int exp);
    static float calcShiQiByLiangCaoNum(int grain);    // morale
    static int getHeroCarrySoldierCount(int titleId, int quality);
    static int calcCityFightSoldierFightPoint(const RoleItemsAttr&, float morale, int titleId, int campLevel);
    static int getCityFightBuildIndexByTypeAndLevel(int type, int level);    // -1: no such building
};
