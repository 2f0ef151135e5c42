// What equipment, jewels, treasures and divine weapons add up to.
#pragma once

#include "Classes/public/Kinds.h"

#include <array>

struct EquipLvTableData;
struct EquipTableData;
struct ShenBingTableData;
struct HeroAttrStu;
using SuitProperty = HeroAttrStu;
struct TreasureLvTableData;
struct TreasureStrengthLvTableData;
struct TreasureTableData;

// Running totals that start at 0. Add the flat values first and the percentages after them, since
// each percentage multiplies what is there at the time.
struct ItemFightAttr {
    // Speed stands before HP here, but PropertyType has HP as 2 and speed as 3, so don't index the
    // fields by kind.
    float attack = 0, armor = 0, speed = 0, hp = 0;

    // The pointer leads into this object and is valid only as long as the object is.
    float* of(PropertyType);    // 0 attack, 1 armour, 2 HP, 3 speed, else null

    void addItemAttr(const ItemFightAttr&);
    void addEquipData(const EquipTableData&);
    void addEquipLvData(const EquipLvTableData&, PropertyType);
    void addItemStarData(int quality, int equipGrade, int starExp, PropertyType);
    void addSuitAddition(const SuitProperty&);    // a percentage
    void addItemJianLianAttr(PropertyType, int value);
    void addTreasureData(const TreasureTableData&);
    void addTreasureStrengthLvData(const TreasureStrengthLvTableData&);
    void addTreasureLvData(const TreasureLvTableData&);    // a percentage
    // The index is the PropertyType.
    void addTreasureRefineData(const std::array<int, 5>& byKind);
    void addShenBingData(const ShenBingTableData&);
    // Codes 1 to 4, as flat values; others are ignored.
    void addShenBingStarAttr(AttrCode, float value);
    void addShenBingJueXingAddition(AttrCode, float value);    // codes 13 to 16: percentages
};
