// Equipment, and the jewels in its sockets.
#pragma once

#include "Classes/public/WornItem.h"

#include <string>

struct EquipLvTableData;
struct EquipTableData;
struct JewelTableData;

class Equip : public WornItem<EquipTableData> {
public:
    using WornItem::WornItem;
    const char* getCCBName() const override { return "Equip"; }

    ItemFightAttr getAttr() const override;

    // A strength id stands for a quality and a grade. Levels are looked up by it.
    static int getEquipStrengthIdByQualityAndPinjie(int quality, int equipGrade) { return quality * 100 + equipGrade; }
    int getEquipStrengthId() const;
    static EquipLvTableData* getEquipLvDataByLvAndQuality(int quality, int equipGrade, int level);
    EquipLvTableData* getCurrentEquipLvData() const;
    static int getEquipQiangHuaMaxLevel(int strengthId, int roleLevel);

    // Its main attribute, to show. False, and nothing written, when its rows are missing.
    bool getTypeAndValue(int& kind, int& base, std::string& label, float& levelValue, float& factor, int& current) const;
    float getLevelUpAttrAddValue() const;

    int64_t CalculateReturnGold() const;    // refunds when it is reset
    float CalculateReturnXingshi() const;

    int getEquipHoleCountByQuality() const;
    int getEquipCanGemType(int hole) const;    // -1: none

    int64_t jewels[4] = {};    // unique ids by socket, 0 for none. The bag keeps them.
};

class Jewel : public WornItem<JewelTableData> {
public:
    using WornItem::WornItem;
    const char* getCCBName() const override { return "Jewel"; }

    ItemFightAttr getAttr() const override;
};
