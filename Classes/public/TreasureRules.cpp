/*
 * Works out what the steps of a treasure's growth cost, gain and give back, without keeping state
 * of its own. Most answers start from the treasure's present levels and read one row of a table; a
 * missing forging row counts as a default one, so lookups need no null checks. The forging
 * functions build on each other: chance feeds the number of useful tallies, and the strength check
 * feeds the search for a sufficient level. Only swapGrowth changes what it is given.
 */
#include "Classes/public/TreasureRules.h"

#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/MoneyItems.h"
#include "Classes/public/names/TreasureResults.h"

#include <cmath>

// Level class 3 with quality 1 gives 301, the Blue of TreasureClass; qualities must stay below 100
// to keep classes apart.
int classOf(const TreasureTableData& row) { return row.levelClass * 100 + row.quality; }

StrengthCost strengthCostOf(const Treasure& treasure, int levels) {
    StrengthCost cost{.forgeLevel = treasure.getStrengthMinForgingLevel(treasure.info.treasure.strengthLevel + levels)};
    treasure.getNewStrengthCostData(levels, cost.stones, cost.silver);
    return cost;
}

// ---- Forging

static TreasureLvTableData forgeRow(int level) {
    const TreasureLvTableData* row = TreasureAssist::getForgingTableByLv(level);
    return row ? *row : TreasureLvTableData{};
}

// The row of the present level prices the step to the next one, so the highest level is turned
// away before the lookup.
ForgeCost forgeCostOf(const Treasure& treasure) {
    if (treasure.info.level >= treasure.getMaxStrengthLevel()) return {};
    const TreasureLvTableData row = forgeRow(treasure.info.level);
    return {row.stones, row.pieces};
}

// A rate of 70 with 4 tallies gives 90; with 8 it would be 110 and is cut to 100. The 64-bit sum
// keeps a huge tally count from overflowing.
int forgeChanceOf(const Treasure& treasure, int tallies) {
    return int(std::min<int64_t>(certain, forgeRow(treasure.info.level).successRate + int64_t(pointsPerTally) * tallies));
}

// Rounds up: at a chance of 72, 28 points are missing, and (28 + 4) / 5 makes 6 tallies. At 100 it
// gives 0.
int usefulTalliesFor(const Treasure& treasure) {
    return (certain - forgeChanceOf(treasure) + pointsPerTally - 1) / pointsPerTally;
}

int forgeGainOf(const Treasure& treasure) {
    if (TreasureAssist::checkTreasureStrength(&treasure) != ForgeResult::Done) return 0;
    return forgeRow(treasure.info.level).addition - forgeRow(treasure.info.level - 1).addition;
}

// Strength is a parameter so that strengthToForgeOn can ask about levels not reached yet.
static bool allowsForging(const Treasure& treasure, int strength) {
    return treasure.info.level < TreasureAssist::getMaxForgingLv(treasure.getSpecialId(), strength);
}

bool forgingLacksStrength(const Treasure& treasure) { return !allowsForging(treasure, treasure.info.treasure.strengthLevel); }

int strengthToForgeOn(const Treasure& treasure) {
    for (int strength = std::max(treasure.info.treasure.strengthLevel, 0); strength <= treasure.getMaxNewStrengthLevel();
         ++strength)
        if (allowsForging(treasure, strength)) return strength;
    return 0;
}

// ---- Transfer

int transferCostOf(const Treasure& from, const Treasure& to) {
    // The higher level sets the price, so both directions cost the same.
    return forgeRow(std::max(from.info.level, to.info.level)).transferCost;
}

void swapGrowth(ROLE_ITEM_INFO& one, ROLE_ITEM_INFO& other) {
    std::swap(one.level, other.level);
    std::swap(one.treasure.strengthLevel, other.treasure.strengthLevel);
    std::swap(one.treasure.refines, other.treasure.refines);
}

// ---- Taking apart and deifying

std::vector<RewardItem> decomposeYieldOf(const Treasure& treasure) {
    std::vector<RewardItem> yield;
    const auto add = [&](int itemId, double count) {
        if (count > 0) yield.push_back({.kind = DropKind::Item, .id = itemId, .count = toInt(std::ceil(count))});
    };
    int stones = 0, crystals = 0, silver = 0;
    treasure.GetDecomposeStoneAndJingPianCount(stones, crystals);
    add(TreasureItem::ForgeStone, stones);
    add(TreasureItem::Crystal, crystals);
    // The id moves on for a zero count too, which keeps each stone matched to its place in the
    // list.
    for (int stone = TreasureItem::FirstRefiningStone; const float count : treasure.GetDecomposePropStoneCount())
        add(stone++, count);
    // `stones` is used again here, so the forge stones must have been added before.
    TreasureAssist::DecomposeReturnMaterialGold(&treasure, stones, silver);
    add(TreasureItem::StrengthStone, stones);
    add(silverItem, silver);
    return yield;
}

const TreasureDeifiedMaterialTableData* deifyCost() {
    constexpr int onlyRow = 121;
    return TreasureDeifiedMaterialTableData::getById(onlyRow);
}
