/*
 * Sums attack, armour, speed and HP from the rows of equipment, treasures and divine weapons. Some
 * of the functions add flat values, others scale the total gathered so far, so a percentage covers
 * only what was added before it and the order of calls changes the result. Kinds and codes choose
 * the field; one that has no field here changes nothing.
 */
#include "Classes/public/ItemFightAttr.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/StaticData/TreasureTables.h"

float* ItemFightAttr::of(PropertyType kind) {
    switch (kind) {
        case 0: return &attack;
        case 1: return &armor;
        case 2: return &hp;
        case 3: return &speed;
        default: return nullptr;
    }
}

template<class T> static void addAll(ItemFightAttr& to, const T& row) {
    to.attack += row.attack;
    to.armor += row.armor;
    to.speed += row.speed;
    to.hp += row.hp;
}

// Only what the row has of one kind.
template<class T> static void addKind(ItemFightAttr& to, const T& row, PropertyType kind) {
    // These stand in the order of PropertyType, not of the fields. The index is used only once
    // of() has found a field, so kind is 0 to 3 by then.
    const float values[] = {row.attack, row.armor, row.hp, row.speed};
    if (float* value = to.of(kind)) *value += values[kind];
}

// 200 raised by 15 becomes 200 * 115 / 100 = 230.
static void addPercent(float& value, float percent) { value = value * (percent + 100) / 100; }

void ItemFightAttr::addItemAttr(const ItemFightAttr& other) { addAll(*this, other); }
void ItemFightAttr::addEquipData(const EquipTableData& row) { addItemJianLianAttr(row.attribute, row.baseValue); }
void ItemFightAttr::addEquipLvData(const EquipLvTableData& row, PropertyType kind) { addKind(*this, row, kind); }
void ItemFightAttr::addTreasureData(const TreasureTableData& row) { addAll(*this, row); }
void ItemFightAttr::addTreasureStrengthLvData(const TreasureStrengthLvTableData& row) { addAll(*this, row); }
void ItemFightAttr::addShenBingData(const ShenBingTableData& row) { addAll(*this, row); }

void ItemFightAttr::addItemStarData(int quality, int equipGrade, int starExp, PropertyType kind) {
    // Without a star row for this experience nothing is added.
    if (const ItemStarTableData* star = RoleAssist::getItemStarData(starExp, quality, equipGrade))
        addKind(*this, RoleAssist::getItemStarQualityPinJieDataMap(star->id, quality, equipGrade), kind);
}

void ItemFightAttr::addSuitAddition(const SuitProperty& bonus) {
    if (float* value = of(bonus.kind)) addPercent(*value, bonus.value);
}

void ItemFightAttr::addItemJianLianAttr(PropertyType kind, int value) {
    if (float* mine = of(kind)) *mine += value;
}

void ItemFightAttr::addTreasureLvData(const TreasureLvTableData& row) {
    for (float* value : {&attack, &armor, &speed, &hp}) addPercent(*value, row.addition);
}

void ItemFightAttr::addTreasureRefineData(const std::array<int, 5>& byKind) {
    // The position is the kind. The fifth entry, kind 4, has no field here, so of() returns null
    // and it is dropped.
    for (int kind = 0; kind < int(byKind.size()); ++kind) addItemJianLianAttr(kind, byKind[kind]);
}

void ItemFightAttr::addShenBingStarAttr(AttrCode code, float value) {
    float* const values[] = {&attack, &armor, &hp, &speed};
    // Codes start at 1 where kinds start at 0, hence the shift: code 3 is values[2], HP.
    if (code >= 1 && code <= 4) *values[code - 1] += value;
}

void ItemFightAttr::addShenBingJueXingAddition(AttrCode code, float value) {
    float* const values[] = {&attack, &armor, &hp, &speed};
    // Codes 13 to 16 follow the same order as 1 to 4, but scale: 13 raises attack, 15 HP.
    if (code >= 13 && code <= 16) addPercent(*values[code - 13], value);
}
