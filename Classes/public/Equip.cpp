/*
 * Works out what a piece of equipment or a jewel is worth from its table rows and its own state.
 * Most of it rests on the strength id, made of quality and grade, by which the level rows are
 * found. The sum of attributes takes the row, the level, the jewels, the promotion and the stars
 * in a fixed order, because the promotion counts only what came before it. Previews and refunds
 * read the same level rows.
 */
#include "Classes/public/Equip.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/TableCache.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/Whole.h"

// A promotion raises what the piece has without its stars.
ItemFightAttr Equip::getAttr() const {
    ItemFightAttr sum;
    if (row) sum.addEquipData(*row);
    // A level row is found only if the piece has its own row, so row can be read here without
    // another check.
    if (const EquipLvTableData* level = getCurrentEquipLvData()) sum.addEquipLvData(*level, row->attribute);
    // Sockets hold ids only, so without a bag to look them up no jewel counts.
    for (int64_t uuid : jewels)
        if (const Jewel* jewel = bag && uuid ? bag->find<Jewel>(uuid) : nullptr) sum.addItemAttr(jewel->getAttr());

    ItemFightAttr promoted;
    if (const PromotionInfo* step = RoleAssist::getSuitPromotionByExp(info.itemId, info.exp)) {
        promoted.attack = step->attack / 100.f * sum.attack;
        promoted.armor = step->armor / 100.f * sum.armor;
        promoted.speed = step->speed / 100.f * sum.speed;
        promoted.hp = step->hp / 100.f * sum.hp;
    }
    // Has to follow the percentages: with 200 attack, a step of 15 and 50 from stars, the result
    // is 200 + 30 + 50 = 280. Added earlier, the stars would be raised as well, to 287.5.
    if (row && itemRow) sum.addItemStarData(itemRow->quality, row->equipGrade, info.starExp, row->attribute);
    sum.addItemAttr(promoted);
    return sum;
}

// ================================================================ Levels

using EquipLevels = std::map<int, EquipLvTableData*>;

// The levels of a strength class. Of two rows for one level the first counts.
static const EquipLevels& levelsOf(int strengthId) {
    static TableCache<std::map<int, EquipLevels>> levels([](auto& map) {
        for (auto [key, row] : EquipLvTableData::dataMap) map[row->strengthClass].try_emplace(row->level, row);
    });
    static const EquipLevels none;
    const auto found = levels->find(strengthId);
    return found == levels->end() ? none : found->second;
}

static EquipLvTableData* levelRow(int strengthId, int level) {
    const EquipLevels& levels = levelsOf(strengthId);
    return valueIn(levels, level);
}

// Quality 5 and grade 3 make 503. 0 stands for a piece whose rows are missing.
int Equip::getEquipStrengthId() const {
    return row && itemRow ? getEquipStrengthIdByQualityAndPinjie(itemRow->quality, row->equipGrade) : 0;
}

EquipLvTableData* Equip::getEquipLvDataByLvAndQuality(int quality, int equipGrade, int level) {
    return levelRow(getEquipStrengthIdByQualityAndPinjie(quality, equipGrade), level);
}

EquipLvTableData* Equip::getCurrentEquipLvData() const {
    return row && itemRow ? levelRow(getEquipStrengthId(), info.level) : nullptr;
}

// The lower of two limits: the player's level plus an allowance, and the cap of the class. At
// level 50 with an allowance of 10, a cap of 55 gives 55. A class without a row has cap 0.
int Equip::getEquipQiangHuaMaxLevel(int strengthId, int roleLevel) {
    const EquipQualityTableData* quality = EquipQualityTableData::getById(strengthId);
    return std::min(roleLevel + RoleAssist::getMaxEquipLevelOverRole(roleLevel), quality ? quality->levelCap : 0);
}

static float valueOf(const EquipLvTableData& row, int kind) {
    // This order is that of the attribute numbers, 0 to 3, and has to match the labels in
    // getTypeAndValue. The index isn't checked, so callers do that first.
    const float values[] = {row.attack, row.armor, row.hp, row.speed};
    return values[kind];
}

// levelValue is the share of the level row alone, while current is the full value with jewels,
// promotion and stars. An attribute above 3 also gives false, but kind, base and factor are
// written by then.
bool Equip::getTypeAndValue(int& kind, int& base, std::string& label, float& levelValue, float& factor, int& current) const {
    const EquipLvTableData* level = getCurrentEquipLvData();
    if (!level) return false;
    factor = 1;
    kind = row->attribute;
    base = row->baseValue;
    if (unsigned(kind) > 3) return false;
    static constexpr const char* labels[] = {"BAGWEAPON_ATTACK", "BAGWEAPON_ARMOR", "BAGWEAPON_HP", "BAGWEAPON_SPEED"};
    label = game.text(labels[kind]);
    levelValue = valueOf(*level, kind);
    current = toInt(*getAttr().of(kind));
    return true;
}

float Equip::getLevelUpAttrAddValue() const {
    const EquipLvTableData* level = getCurrentEquipLvData();
    if (!level) {
        logError("model", "getCurrentEquipLvData failed! %d", info.level);
        return 0;
    }
    const EquipLvTableData* next = levelRow(getEquipStrengthId(), info.level + 1);
    // At the last level there is no next row, and the gain is 0.
    return next && unsigned(row->attribute) <= 3 ? valueOf(*next, row->attribute) - valueOf(*level, row->attribute) : 0;
}

// ================================================================ Refunds and sockets

int64_t Equip::CalculateReturnGold() const {
    int64_t sum = 0;
    for (auto [level, row] : levelsOf(getEquipStrengthId())) {
        // The map runs by rising level, so everything from here on is unpaid. A piece at level 3
        // gets back the rows below 3.
        if (level >= info.level) break;
        sum += row->money;
    }
    // The setting is a percentage. Multiplying before dividing keeps the fraction until the end.
    return sum * CMakeConfigInt::GetValueToInt("equip_return_jinbi_xishu", 100) / 100;
}

float Equip::CalculateReturnXingshi() const {
    // The division is one of whole numbers, so the fraction is gone before it becomes a float: 50
    // percent of 5 gives 2.
    return int64_t(CMakeConfigInt::GetValueToInt("equip_return_xingshi_xishu", 100)) * info.starExp / 100;
}

// Quality 4 has one hole, 5 has two, 6 and above three; 3 and below have none.
int Equip::getEquipHoleCountByQuality() const { return itemRow ? std::clamp(itemRow->quality - 3, 0, 3) : 0; }

int Equip::getEquipCanGemType(int hole) const {
    // A line for each equipment slot, a column for each hole: slot 2, hole 1 takes kind 9.
    static constexpr int kinds[4][3] = {{0, 8, 6}, {1, 9, 4}, {2, 9, 5}, {3, 8, 7}};
    return row && unsigned(row->slot) < 4 && unsigned(hole) < 3 ? kinds[row->slot][hole] : -1;
}

// ================================================================ Jewels

ItemFightAttr Jewel::getAttr() const {
    ItemFightAttr attr;
    if (row) attr.addItemJianLianAttr(row->kind, row->value);
    return attr;
}
