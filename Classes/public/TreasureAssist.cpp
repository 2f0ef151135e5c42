/*
 * Answers questions about treasures from the tables and decides whether one can be forged,
 * strengthened, refined, transferred or taken apart. The tables are keyed by row id, so cached
 * maps index them by level and by special id, and the lookups and cost sums read these. The checks
 * return the first reason against an action, or Done. Moving refinement from one treasure to
 * another builds on the same costs that refining uses.
 */
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/ItemType.h"
#include "Classes/public/names/TreasureResults.h"
#include "base/Lookup.h"
#include "base/Whole.h"

// ================================================================ Rows

// Of two levels in the table with one number the last counts.
TreasureLvTableData* TreasureAssist::getForgingTableByLv(int level) {
    static TableCache<std::map<int, TreasureLvTableData*>> levels([](auto& map) {
        for (auto [id, row] : TreasureLvTableData::dataMap) map[row->level] = row;
    });
    // Null for a level that isn't in the table, which the callers test for.
    return valueIn(*levels, level);
}

namespace {

// How treasures of one kind are strengthened.
struct StrengthLevels {
    // Starts at 0, so a kind without rows has no level to strengthen to.
    int highest = 0;
    std::map<int, TreasureStrengthLvTableData*> rows;    // of two for one level the first counts
    std::map<int, int> minimumForging;                   // of two the last
};

}    // namespace

static const StrengthLevels& strengthLevels(int specialId) {
    static TableCache<std::map<int, StrengthLevels>> levels([](auto& map) {
        // One pass sorts the rows by special id. operator[] creates the entry of a kind at its
        // first row.
        for (auto [key, row] : TreasureStrengthLvTableData::dataMap) {
            StrengthLevels& kind = map[row->specialId];
            kind.highest = std::max(kind.highest, row->level);
            // try_emplace keeps the row that is already there, while the assignment below
            // overwrites. That makes the difference between first and last that the fields
            // promise.
            kind.rows.try_emplace(row->level, row);
            kind.minimumForging[row->level] = row->minimumForgingLevel;
        }
    });
    // Static because a reference to it is returned. It lets callers look into empty maps and needs
    // no check for null.
    static const StrengthLevels none;
    const auto found = levels->find(specialId);
    return found == levels->end() ? none : found->second;
}

int TreasureAssist::getMaxStrengthLvByOnlyData(int specialId) { return strengthLevels(specialId).highest; }

TreasureStrengthLvTableData* TreasureAssist::getStrengthTableByIdAndLv(int specialId, int strength) {
    const auto& rows = strengthLevels(specialId).rows;
    return valueIn(rows, strength);
}

int TreasureAssist::getStrengthMinForgingLevel(int specialId, int strength) {
    const auto& levels = strengthLevels(specialId).minimumForging;
    const auto found = levels.find(strength);
    // A strength that isn't listed must not look reachable. Callers refuse when the forging level
    // is lower than this, and with the largest int that holds for every lower level.
    return found == levels.end() ? std::numeric_limits<int>::max() : found->second;
}

int TreasureAssist::getMaxForgingLv(int specialId, int strength) {
    const auto* row = getStrengthTableByIdAndLv(specialId, strength);
    // Without a row the cap is 0.
    return row ? row->forgingCap : 0;
}

int TreasureAssist::getMaxRefineLevel() {
    // Takes the last row and doesn't search for the highest value, so the table must end with the
    // highest level. The same goes for getMaxForgeLvByQuality.
    const auto* last = TreasureLvTableData::dataMap.last();
    return last ? last->refineLevel : 0;
}

int TreasureAssist::getMaxForgeLvByQuality() {
    const auto* last = TreasureLvTableData::dataMap.last();
    return last ? last->level : 0;
}

int TreasureAssist::getRefineNeedMinStrengthLevel() {
    // The first level that allows refining at all. The 1000 for a table without such a row serves
    // as a level out of reach.
    const auto* first = firstWhere(&TreasureLvTableData::refineLevel, 1);
    return first ? first->level : 1000;
}

int TreasureAssist::getNeedStrengthLevel_By_refineLevel(int refineLevel) {
    // Looks for at least this refine level, not for an exact match, because a row may raise it by
    // more than one. The fallback again stands for a level out of reach.
    const auto* first = firstAtLeast(&TreasureLvTableData::refineLevel, refineLevel);
    return first ? first->level : 100000;
}

static void addStrengthCosts(const Treasure& treasure, int from, int to, int& stones, int& silver) {
    stones = silver = 0;
    const auto& rows = strengthLevels(treasure.getSpecialId()).rows;
    // Both ends are included: from 3 to 5 adds the rows 3, 4 and 5. Levels without a row cost
    // nothing, and a `to` above the top just ends at the last row.
    for (auto row = rows.lower_bound(from); row != rows.end() && row->first <= to; ++row) {
        stones += row->second->stones;
        silver += row->second->silver;
    }
}

void TreasureAssist::DecomposeReturnMaterialGold(const Treasure* treasure, int& stones, int& silver) {
    // Strength 0 gives an empty range, from 1 to 0, and so the sums are 0.
    if (treasure) addStrengthCosts(*treasure, 1, treasure->info.treasure.strengthLevel, stones, silver);
}

void TreasureAssist::CostMaterialGoldSum(const Treasure* treasure, int levels, int& stones, int& silver) {
    if (!treasure || levels <= 0) return;
    const int at = treasure->info.treasure.strengthLevel;
    // Starts above the present strength, which is already paid for: at 4, three more levels sum
    // the rows 5 to 7.
    addStrengthCosts(*treasure, at + 1, at + levels, stones, silver);
}

int TreasureAssist::getTreasureBuffValue(int buffId) {
    const auto* row = TreasureBuffTableData::getById(buffId);
    return row ? row->value : 0;
}

int TreasureAssist::getTreasureAdditionValue(int treasureId, int refineLevel, TreasureAddAttr& add) {
    // Cleared before the row is looked up, so an unknown treasure leaves no values from an earlier
    // call.
    add = {};
    const auto* row = TreasureAdditionTableData::getById(treasureId);
    int applied = 0;
    // The conditional makes a copy of the list, which lives until the loop ends.
    for (const TreasureSpecialAddition& one : row ? row->additions : std::vector<TreasureSpecialAddition>()) {
        // Additions stay in force at higher levels: at refine level 5, those that ask for 2 and
        // for 5 both count, and one that asks for 6 doesn't.
        if (refineLevel < 0 || refineLevel < one.refineLevel) continue;
        ++applied;
        switch (one.kind) {
            // The values are fractional. Whole-number attributes take them through addFraction,
            // the float ones below add them directly.
            case 0: addFraction(add.attack, one.value); break;
            case 1: addFraction(add.armor, one.value); break;
            case 2: addFraction(add.hp, one.value); break;
            case 3: addFraction(add.speed, one.value); break;
            case 4: add.critical += one.value; break;
            case 5: add.dodge += one.value; break;
            case 6: add.hit += one.value; break;
            case 7: add.skill += one.value; break;
            case 8: addFraction(add.penetration, one.value); break;
            case 9: addFraction(add.penetrationResist, one.value); break;
        }
    }
    return applied;
}

// ================================================================ Whether something can be done

TREASURE_TRANSFORM_RET TreasureAssist::checkTreasureBeTransferSource(const Treasure* from) {
    if (!from) return TransferResult::Gone;
    // A stored level of 1 means unforged, so either forging or strengthening must have begun for
    // there to be something to move.
    return from->info.level > 1 || from->info.treasure.strengthLevel > 0 ? TransferResult::Done : TransferResult::NotGrown;
}

TREASURE_TRANSFORM_RET TreasureAssist::checkTreasureBeTransferTarget(const Treasure* to) {
    if (!to) return TransferResult::Gone;
    // The owner's uuid is 0 while no hero wears it.
    return to->info.ownerUuid ? TransferResult::Worn : TransferResult::Done;
}

TREASURE_TRANSFORM_RET TreasureAssist::checkTreasureTransfer(const Treasure* from, const Treasure* to) {
    // The result converts to true for a refusal, which relies on Done being 0. These two checks
    // must stay in front: they rule out null before the lines below read both treasures.
    if (const auto refused = checkTreasureBeTransferSource(from)) return refused;
    if (const auto refused = checkTreasureBeTransferTarget(to)) return refused;
    if (from->info.uuid == to->info.uuid) return TransferResult::Itself;
    // A treasure without a row counts as class 0.
    const auto levelClass = [](const Treasure* t) { return t->row ? t->row->levelClass : 0; };
    return levelClass(from) != levelClass(to) ? TransferResult::OtherClass : TransferResult::Done;
}

int TreasureAssist::checkTreasureDeifiedTransfer(const Treasure* from, const Treasure* to) { return from && to ? 10 : 7; }
// 0 permits it; null and worn treasures both give 2.
int TreasureAssist::checkTreasureDecompose(const Treasure* treasure) { return !treasure || treasure->info.ownerUuid ? 2 : 0; }

TREASURE_REFINE_RET TreasureAssist::checkTreasureBeRefineMaterial(const Treasure* treasure, const Item* material, int slot) {
    if (!material || !material->itemRow) return RefineResult::Failed;
    // Two sorts of material: sand, which has to match the slot by its stone's row, and other
    // treasures, which are checked further down.
    if (material->itemRow->type == ItemType::RefiningSand) {
        const PropStoneTableData* stone = PropStoneTableData::getById(material->info.itemId);
        return !stone ? RefineResult::Failed : stone->kind == slot ? RefineResult::Done : RefineResult::OtherLine;
    }
    const auto* eaten = dynamic_cast<const Treasure*>(material);
    // A treasure can't be its own material. Without a treasure to compare with, this test is left
    // out and the material is judged by itself.
    if (!eaten || (treasure && eaten->info.uuid == treasure->info.uuid)) return RefineResult::Failed;
    if (eaten->info.ownerUuid) return RefineResult::MaterialWorn;
    // Kind 4 fits whichever slot is refined, the others just the slot of their own number.
    if (!eaten->row || (eaten->row->kind != 4 && eaten->row->kind != slot)) return RefineResult::OtherLine;
    // A forged treasure is refused as material, so what went into its forging isn't used up along
    // with it.
    if (eaten->info.level > 1) return RefineResult::MaterialForged;
    return eaten->itemRow->quality == 4 ? RefineResult::Done : RefineResult::MaterialQuality;
}

int TreasureAssist::getRefineExp(const Item* material) {
    // Treasures come first, since they are worth what their template says, while sand has its
    // value in the row of its stone. dynamic_cast passes null through, and the next line handles
    // it.
    if (const auto* treasure = dynamic_cast<const Treasure*>(material)) return treasure->GetRefineExp();
    if (!material || !material->itemRow || material->itemRow->type != ItemType::RefiningSand) return 0;
    const PropStoneTableData* stone = PropStoneTableData::getById(material->info.itemId);
    return stone ? stone->exp : 0;
}

TREASURE_REFINE_RET TreasureAssist::checkTreasureRefine(const Treasure* treasure) {
    if (!treasure || !treasure->itemRow) return RefineResult::Failed;
    // Refining begins with quality 4. The forging level is looked at after that, so a low quality
    // is reported first.
    if (treasure->itemRow->quality <= 3) return RefineResult::QualityTooLow;
    return treasure->info.level < getRefineNeedMinStrengthLevel() ? RefineResult::ForgeTooLow : RefineResult::Done;
}

TREASURE_STRENGTH_RET TreasureAssist::checkTreasureStrength(const Treasure* treasure) {
    if (!treasure) return ForgeResult::Refused;
    const int top = treasure->getMaxStrengthLevel();
    if (top == 0) return ForgeResult::NotForgeable;
    const auto* level = getForgingTableByLv(treasure->info.level);
    if (!level) return ForgeResult::Refused;
    // A success rate of 0 marks a level from which forging doesn't go on, even if the table has
    // higher ones.
    return level->successRate == 0 || treasure->info.level >= top ? ForgeResult::AtTop : ForgeResult::Done;
}

TREASURE_STRENGTH_RET TreasureAssist::checkTreasureStrengthNew(const Treasure* treasure) {
    if (!treasure) return ForgeResult::Refused;
    // Strength counts from 0, and a kind without rows has a top of 0, so it is at the top from the
    // start.
    return treasure->info.treasure.strengthLevel < treasure->getMaxNewStrengthLevel() ? ForgeResult::Done : ForgeResult::AtTop;
}

TREASURE_STRENGTH_RET TreasureAssist::IsCanStrengh(const Treasure* treasure, int& remaining, int add) {
    if (!treasure) return ForgeResult::Refused;
    const int at = treasure->info.treasure.strengthLevel, top = treasure->getMaxNewStrengthLevel();
    // Tests the forging level for the strength aimed at, not for the present one. With strength 3
    // and `add` 2 the minimum of level 5 applies.
    if (treasure->info.level < treasure->getStrengthMinForgingLevel(at + add)) return ForgeResult::Refused;
    if (top <= 0 || at >= top) return ForgeResult::AtTop;
    // Counts up to the top of the table, regardless of the forging that those levels ask for: at
    // 17 of 20 it is 3.
    remaining = top - at;
    return ForgeResult::Done;
}

TREASURE_STRENGTH_RET TreasureAssist::IsCanForging(const Treasure* treasure) {
    if (!treasure) return ForgeResult::Refused;
    const auto* level = TreasureLvTableData::getById(treasure->info.level);
    if (level && level->successRate == 0) return ForgeResult::AtTop;
    // Here strengthening limits forging: the forging level must lie below the cap in the row of
    // the present strength.
    return treasure->info.level >= getMaxForgingLv(treasure->getSpecialId(), treasure->info.treasure.strengthLevel)
               ? ForgeResult::AtTop
               : ForgeResult::Done;
}

// ================================================================ Moving what was refined

void TreasureAssist::GetTreasureRefineTransform(Treasure& from, Treasure& to) {
    auto &old = from.info.treasure.refines, &fresh = to.info.treasure.refines;
    // Gives the target as many slots as the source has, all empty. What the target had refined
    // before is lost, and the indexing below stays in range.
    fresh.assign(old.size(), {});
    const int cap = to.getLimitJinglianLevel_by_currentStrengthLevel();
    for (int slot = 0; slot < int(old.size()); ++slot) {
        // Carries over experience, not levels, because the two treasures can have different costs.
        // With 330 spent and target costs of 150 a level, the target gets level 2 with 30 left, if
        // its cap allows that.
        int64_t rest = from.getRefineExpSpent(slot);
        int level = 0;
        while (level <= cap) {
            const int need = to.getRefineGrowLvlNeedExpByRefineLvlAndPropType(level, slot);
            if (rest < need) break;
            rest -= need;
            ++level;
            // Stops at the highest level, or where the target has no further cost. The experience
            // that is left is still stored with the slot.
            if (level >= getMaxRefineLevel() || to.getRefineGrowLvlNeedExpByRefineLvlAndPropType(level, slot) == 0) break;
        }
        fresh[slot].level = level;
        fresh[slot].exp = toInt(rest);
    }
    // Has to come last, since getRefineExpSpent reads these entries in the loop. The number of
    // slots stays, with each back at its default.
    old.assign(old.size(), {});
}

std::array<int, 4> TreasureAssist::GetTreasureTransferReagent(const Treasure*, const Treasure*) { return {}; }
