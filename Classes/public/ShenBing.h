// Divine weapons: their values, how they are awakened and forged, and what they give back.
#pragma once

#include "Classes/public/WornItem.h"

#include <map>
#include <vector>

struct ForgingShenBingCost;
struct ShenBingForgingTableData;
struct ShenBingJueXingTableData;
struct ShenBingTableData;

class ShenBing : public WornItem<ShenBingTableData> {
public:
    using WornItem::WornItem;
    const char* getCCBName() const override { return "BaoWuBagDetail"; }

    ItemFightAttr getAttr() const override;
};

// Forging goes in stages; within one, inscriptions are lit level by level. Costs are added to the map by item.
class ShenBingForgingAssist {
public:
    static int isMaxStageLevel(int weaponId, int stage);    // 1 yes, 0 no, -1 no such stage
    static int isMaxInscriptionLevel(int weaponId, int stage, int inscription);
    static bool GetMaxStageLevel(int weaponId, int stage, int& inscription);    // the last inscription of a stage
    static ShenBingForgingTableData* getTableDataByForgingLv(int weaponId, int stage);
    static std::vector<ShenBingForgingTableData*> getTableDataByID(int weaponId);
    static bool GetDiscountHurt(int weaponId, int stage, float& discount);
    static bool GetShamFight(int weaponId, int stage, int& fightPoint);
    static std::vector<ForgingShenBingCost> caculForgingCost(int weaponId, int stage);
    static void caculForgingCostItem(int weaponId, int stage, std::map<int, int>& costs);
    static void caculTotalCostForging(int weaponId, int stage, std::map<int, int>& costs);
    static void caculTotalCostInscription(int weaponId, int stage, int inscription, std::map<int, int>& costs);
    static std::map<int, int> caculSurperWeaponForgingFixAttr(int weaponId, int stage, int inscription);    // by attribute code
};

class ShenBingUtils {
public:
    static ShenBingJueXingTableData* GetShenBingJueXingTableData(int weaponId, int awakening);
    static int GetShenBingMaxJueXingLevel(int weaponId);
    static std::vector<ShenBingJueXingTableData*> GetVecShenBingJueXingTableData(int weaponId);
    static bool isHeroQualified(int heroId, int weaponId);    // whether the hero may carry it
    static const std::map<int, int>& mapHeroShenBing();       // the weapon that is bound to each hero
    static void GetShenBingChongShengReturnItem(const ShenBing&, std::map<int, int>& items);    // rebirth
    static void GetShenBingFenJieReturnItem(const ShenBing&, std::map<int, int>& items);        // decomposition
};
