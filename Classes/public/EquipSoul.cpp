/*
 * Works out the soul of an equipment slot from what the bag holds. SoulPieces counts once, then
 * stateOf walks the table for each of the two parts, and soulOf packs both into the protocol's
 * struct. partsOf unpacks that struct again, so the two have to agree on the order of fields.
 */
#include "Classes/public/EquipSoul.h"

#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/equipment.h"

#include <algorithm>

// These are the values of the table's part column, so their order matters.
enum { ByPieces, ByPromotion };
static constexpr int lastGoldLevel = 4, lastOrangeLevel = 8;

SoulPieces::SoulPieces(const RoleItemsAttr& bag, int slot) {
    constexpr int gold = 4, orange = 5, red = 6;
    red_ = bag.GetEqByTypeQualityTao(red, slot, true);
    // Better pieces count for the lower metals too: 1 red, 2 orange and 3 gold give 1, 3 and 6.
    fromOrange_ = red_ + bag.GetEqByTypeQualityTao(orange, slot, true);
    fromGold_ = fromOrange_ + bag.GetEqByTypeQualityTao(gold, slot, true);
    for (const int quality : {gold, orange, red}) promotions_ += bag.GetPinJinByType(quality, slot, true);
}

int SoulPieces::countFor(const EquipSoulTableData& row) const {
    if (row.part == ByPromotion) return promotions_;
    return row.level <= lastGoldLevel ? fromGold_ : row.level <= lastOrangeLevel ? fromOrange_ : red_;
}

// The promotion part needs only its count. For pieces, levels 5 to 8 also need level 4 or more
// reached, and those from 9 on level 8, either as the known level or as the last one reached in
// this walk.
bool SoulPieces::reach(const EquipSoulTableData& row, int known, int last) const {
    if (countFor(row) < row.need) return false;
    if (row.part != ByPieces) return row.part == ByPromotion;
    const auto leadsToOrange = [](int level) { return level >= lastGoldLevel && level <= lastOrangeLevel; };
    if (row.level > lastOrangeLevel) return std::max(known, last) >= lastOrangeLevel;
    return row.level <= lastGoldLevel || leadsToOrange(known) || leadsToOrange(last);
}

static SoulPart stateOf(const SoulPieces& pieces, int kind, int part) {
    const EquipSoulTableData *reached = nullptr, *next = nullptr;
    for (auto [id, row] : EquipSoulTableData::dataMap) {
        if (row->slot != kind || row->part != part) continue;
        if (pieces.reach(*row, 0, reached ? reached->level : 0)) {
            reached = row;
            // A row reached after a missed one discards it, so next ends up as the first unreached
            // row behind the last reached one.
            next = nullptr;
        } else if (!next) {
            next = row;
        }
    }
    // With nothing left to reach, the goal is the last reached row itself, and progress equals its
    // need.
    const EquipSoulTableData* goal = next ? next : reached;
    if (!goal) return {};
    return {uint8_t(reached ? reached->level : 0),
            uint8_t(goal->level),
            uint8_t(goal->need),
            uint8_t(std::min(pieces.countFor(*goal), goal->need)),
            uint8_t(goal->attribute),
            reached ? reached->value : 0,
            goal->value};
}

STRCUT_EQUIPMENTSOUL_INFO soulOf(const RoleItemsAttr& bag, int kind) {
    const SoulPieces pieces(bag, kind);
    const SoulPart a = stateOf(pieces, kind, ByPieces), b = stateOf(pieces, kind, ByPromotion);
    return {a.level,    a.nextLevel, b.level, b.nextLevel, a.need,      a.progress, b.need,
            b.progress, a.attribute, a.value, a.nextValue, b.attribute, b.value,    b.nextValue};
}

std::array<SoulPart, 2> partsOf(const STRCUT_EQUIPMENTSOUL_INFO& s) {
    // The struct's maxLevel fields carry the next level, as soulOf fills them.
    return {{{s.levelA, s.maxLevelA, s.needA, s.progressA, s.attributeA, s.valueA, s.nextValueA},
             {s.levelB, s.maxLevelB, s.needB, s.progressB, s.attributeB, s.valueB, s.nextValueB}}};
}
