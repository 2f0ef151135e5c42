// Equipment, and the jewels in its sockets.
#pragma once

#include "Classes/public/Item.h"
#include "Classes/public/ItemFightAttr.h"

#include <string>

struct EquipLvTableData;
struct EquipTableData;
struct JewelTableData;

class Equip : public ItemOf<EquipTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return "Equip"; }

    ItemFightAttr getAttr() const;
    int getAttack() const override;
    int getArmor() const override;
    int getSpeed() const override;
    int getHp() const override;

    // A strength id stands for a quality and a grade. Levels are looked up by it.
    static int getEquipStrengthIdByQualityAndPinjie(int quality, int equipGrade) { return quality * 100 + equipGrade; }
    int getEquipStrengthId() const;
    static EquipLvTableData* getEquipLvDataByLvAndQuality(int quality, int equipGrade, int level);
    EquipLvTableData* getCurrentEquipLvData() const;
    static int getEquipQiangHuaMaxLevel(int strengthId, int roleLevel);

    // Its main attribute, to show. False, and nothing written, when its rows are missing.
    bool getTypeAndValue(int& kind, int& base, std::string& label, float& levelValue, float& factor, int& current) const;
    float getLevelUpAttrAddValue() const;

    int64_t CalculateReturnGold() const;        // refunds when it is reset
    float CalculateReturnXingshi() const;
    float CalculateReturnZijinshi() const;

    int getEquipHoleCountByQuality() const;
    int getEquipCanGemType(int hole) const;     // -1: none

    int64_t jewels[4] = {};                     // unique ids by socket, 0 for none. The bag keeps them.
};

class Jewel : public ItemOf<JewelTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return "Jewel"; }

    ItemFightAttr getAttr() const;
    int getAttack() const override;
    int getArmor() const override;
    int getSpeed() const override;
    int getHp() const override;
};
