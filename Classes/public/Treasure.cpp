/*
 * Works out a treasure's attributes, the course of its refining and what it yields when taken
 * apart. Its state lies in `info`, while `row` and the tables say what that state is worth.
 * Refining builds on one lookup from refine level and slot to a table entry. Costs, additions, the
 * experience spent and the check for adding more go through it. The lookups for levels and
 * strengthening are left to TreasureAssist.
 */
#include "Classes/public/Treasure.h"

#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/names/TreasureResults.h"
#include "base/Whole.h"

ItemFightAttr Treasure::getAttr() const {
    ItemFightAttr sum;
    if (!row) return sum;
    sum.addTreasureData(*row);
    // The parts add up independently. Strengthening and forging are left out when their row is
    // missing.
    sum.addTreasureRefineData(getRefineAddition());
    if (const auto* strength = TreasureAssist::getStrengthTableByIdAndLv(getSpecialId(), info.treasure.strengthLevel))
        sum.addTreasureStrengthLvData(*strength);
    // The stored level starts at 1 for an unforged treasure, so the row that applies is one below
    // it, the same number that getShowLevel gives.
    if (const auto* level = TreasureAssist::getForgingTableByLv(info.level - 1)) sum.addTreasureLvData(*level);
    return sum;
}

// Packs the three numbers into one key: level class 2, quality 4 and kind 3 give 2043. 0 stands
// for a treasure without a row.
int Treasure::getSpecialId() const { return row ? row->levelClass * 1000 + row->quality * 10 + row->kind : 0; }
int Treasure::getShowLevel() const { return info.level - 1; }
std::string Treasure::getShowName() const { return itemRow ? itemRow->name : ""; }

// ================================================================ Forging and strengthening

int Treasure::getMaxStrengthLevel() const { return TreasureAssist::getMaxForgeLvByQuality(); }
int Treasure::getMaxNewStrengthLevel() const { return TreasureAssist::getMaxStrengthLvByOnlyData(getSpecialId()); }
int Treasure::getStrengthMinForgingLevel(int strength) const {
    return TreasureAssist::getStrengthMinForgingLevel(getSpecialId(), strength);
}

void Treasure::getNewStrengthCostData(int levels, int& stones, int& silver) const {
    if (getSpecialId() == 0) return;
    // CostMaterialGoldSum leaves both untouched when `levels` isn't positive, so they are cleared
    // first. Without a row the caller's values stay as they were.
    stones = silver = 0;
    TreasureAssist::CostMaterialGoldSum(this, levels, stones, silver);
}

// ================================================================ Refining

static TreasureLvlQualityRefineLvTableData* refineRow(const TreasureTableData* row) {
    using T = TreasureLvlQualityRefineLvTableData;
    return row ? rowByPair<&T::levelClass, &T::quality>(row->levelClass, row->quality) : nullptr;
}

protocol::TreasureRefineClientData& Treasure::GetTreasureRefineData(int slot) {
    // Makes sure that there are four entries, so the reference below is valid even for a treasure
    // that was never refined. Growing the list can invalidate references taken from it before.
    info.treasure.refines.resize(4);
    // As unsigned, a negative slot is large and falls back to 0 like one that is too high.
    return info.treasure.refines[unsigned(slot) < 4 ? slot : 0];
}

TreasureRefineExpProp* Treasure::GetTreasureRefineExpPropByRefineLvlAndPropType(int refineLevel, int slot) const {
    const auto* levels = refineRow(row);
    if (!levels || refineLevel < 0 || refineLevel >= int(levels->levels.size())) return nullptr;
    // Two steps: the treasure's row lists ids by refine level, and the row with that id holds an
    // entry for each slot.
    auto* step = TreasureRefineLvTableData::getById(levels->levels[refineLevel]);
    return step && unsigned(slot) < std::min<size_t>(step->kinds.size(), 4) ? &step->kinds[slot] : nullptr;
}

int Treasure::getRefineGrowLvlNeedExpByRefineLvlAndPropType(int refineLevel, int slot) const {
    const auto* entry = GetTreasureRefineExpPropByRefineLvlAndPropType(refineLevel, slot);
    // What it takes to get from this level to the next. Callers read 0 as the end of the levels.
    return entry ? entry->exp : 0;
}

int Treasure::getPropAdditionByRefineLvlAndPropType(int refineLevel, int slot) const {
    // The entry of a level holds the addition reached by completing it, so level 3 reads entry 2,
    // and level 0 has none.
    const auto* entry = refineLevel > 0 ? GetTreasureRefineExpPropByRefineLvlAndPropType(refineLevel - 1, slot) : nullptr;
    return entry ? entry->addition : 0;
}

std::array<int, 5> Treasure::getRefineAddition() const {
    std::array<int, 5> sums{};
    const auto& refines = info.treasure.refines;
    // Five sums match what addTreasureRefineData is given, but the lookup knows four slots, so the
    // fifth stays 0.
    for (int slot = 0; slot < int(std::min(refines.size(), sums.size())); ++slot)
        sums[slot] = getPropAdditionByRefineLvlAndPropType(refines[slot].level, slot);
    return sums;
}

int Treasure::getLimitJinglianLevel_by_currentStrengthLevel() const {
    // Goes by the forging level, whatever the name says: forging raises the cap for refining.
    const auto* level = TreasureAssist::getForgingTableByLv(info.level);
    return level ? level->refineLevel : 0;
}

int Treasure::getMaxJinglianLevel() const {
    // The same cap, for a treasure that is forged as far as the table goes.
    const auto* level = TreasureAssist::getForgingTableByLv(getMaxStrengthLevel());
    return level ? level->refineLevel : 0;
}

int64_t Treasure::getRefineExpSpent(int slot) const {
    const auto& refines = info.treasure.refines;
    const auto* levels = refineRow(row);
    if (slot < 0 || slot >= int(refines.size())) return 0;
    // What lies in the unfinished level, plus the full cost of the levels below it. At level 2
    // with 30, after costs of 100 and 200, that is 330. Summed in 64 bits.
    int64_t sum = refines[slot].exp;
    for (int level = 0; levels && level < std::min(refines[slot].level, int(levels->levels.size())); ++level)
        sum += getRefineGrowLvlNeedExpByRefineLvlAndPropType(level, slot);
    return sum;
}

// At the cap a level can be begun, but not completed. What is left over after the last level is lost.
TREASURE_REFINE_RET Treasure::CheckAddRefineExp(int slot, int add, int& level, int& exp) const {
    if (!TreasureAssist::getForgingTableByLv(info.level)) return RefineResult::Failed;
    const int cap = getLimitJinglianLevel_by_currentStrengthLevel(), top = TreasureAssist::getMaxRefineLevel();
    const auto& refines = info.treasure.refines;
    TreasureRefineClientData at;
    // Works on a copy, so the treasure itself isn't changed. A slot without an entry starts from
    // the defaults.
    if (slot >= 0 && slot < int(refines.size())) at = refines[slot];
    int need = getRefineGrowLvlNeedExpByRefineLvlAndPropType(at.level, slot);
    if (at.level > cap || at.level >= top || need == 0) return RefineResult::AtLimit;

    // Widened before the addition, which could overflow an int. With costs of 100 and 200, level 0
    // holding 50 and 100 more make 150, which ends at level 1 with 50.
    int64_t sum = int64_t(at.exp) + add;
    while (sum >= need) {
        // The whole addition is refused and not cut down, and `level` and `exp` keep the caller's
        // values.
        if (at.level == cap) return RefineResult::AtLimit;
        sum -= need;
        need = getRefineGrowLvlNeedExpByRefineLvlAndPropType(++at.level, slot);
        // A cost of 0 means that no further level exists. Since any sum that isn't negative covers
        // 0, the loop has to be left here.
        if (need == 0 || at.level >= top) {
            sum = 0;
            break;
        }
    }
    level = at.level;
    exp = toInt(sum);
    return RefineResult::Done;
}

// ================================================================ What it gives back

TreasureRefineDecompose* Treasure::GetTreasureRefineDecomposeTmpl() const {
    using T = TreasureLvlQualityDecomposeTableData;
    auto* found = row ? rowByPair<&T::levelClass, &T::quality>(row->levelClass, row->quality) : nullptr;
    // Points into the table, so it isn't the caller's to delete. Where several entries are listed
    // the first one counts.
    return found && !found->decompose.empty() ? &found->decompose.front() : nullptr;
}

int Treasure::GetRefineExp() const {
    const auto* worth = GetTreasureRefineDecomposeTmpl();
    return worth ? worth->exp : -1;
}

int Treasure::GetDecomposeCostYinBiNum() const {
    const auto* worth = GetTreasureRefineDecomposeTmpl();
    return worth ? worth->silver : -1;
}

void Treasure::GetDecomposeStoneAndJingPianCount(int& stones, int& pieces) const {
    stones = pieces = 0;
    // Gives back what the steps up to the present level list: level 4 sums the rows 1, 2 and 3.
    // Gaps in the table are skipped.
    for (int at = 1; at < info.level; ++at) {
        const auto* level = TreasureAssist::getForgingTableByLv(at);
        if (!level) continue;
        stones += level->stones;
        pieces += level->pieces;
    }
    // The treasure's own worth comes on top, so even an unforged one can yield something.
    if (const auto* worth = GetTreasureRefineDecomposeTmpl()) {
        stones += worth->stones;
        pieces += worth->pieces;
    }
}

std::array<float, 4> Treasure::GetDecomposePropStoneCount() const {
    static constexpr int FIRST_STONE = 123;    // one for each slot
    std::array<float, 4> counts{};
    for (int slot = 0; slot < 4; ++slot) {
        const PropStoneTableData* stone = PropStoneTableData::getById(FIRST_STONE + slot);
        // 60 percent of the spent experience, counted in stones: 500 spent with stones of 100 give
        // 3. Fractions are kept for the caller to round. The test of `exp` prevents a division by
        // 0.
        if (stone && stone->exp) counts[slot] = float(getRefineExpSpent(slot)) / stone->exp * 60 / 100;
    }
    return counts;
}
