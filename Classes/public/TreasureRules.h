// What each step of a treasure's growth costs and brings. The screens preview by these, and our server acts by them.
#pragma once

#include "protocol/bag.h"

class Treasure;
struct TreasureDeifiedMaterialTableData;
struct TreasureTableData;

namespace TreasureItem {
inline constexpr int StrengthStone = 119, ForgeStone = 120, Crystal = 121, Tally = 122, FirstRefiningStone = 123, Deifier = 131;
}

namespace TreasureClass {
inline constexpr int Blue = 301, Purple = 403, Gold = 405;
}
int classOf(const TreasureTableData&);

inline constexpr int refineLines = 4;    // attack, armour, HP and speed

// ---- Strengthening

inline constexpr int mostStrengthLevelsAtOnce = 5;

struct StrengthCost {
    int stones = 0, silver = 0;
    int forgeLevel = 0;    // that it must have
};
StrengthCost strengthCostOf(const Treasure&, int levels);

// ---- Forging

inline constexpr int pointsPerTally = 5, certain = 100;

struct ForgeCost {
    int stones = 0, crystals = 0;    // a missing crystal can be made up for with an ingot
};
ForgeCost forgeCostOf(const Treasure&);                 // nothing at the highest level
int forgeChanceOf(const Treasure&, int tallies = 0);    // in per cent
int usefulTalliesFor(const Treasure&);
int forgeGainOf(const Treasure&);    // in per cent of its plain values; 0 when it can't be forged
bool forgingLacksStrength(const Treasure&);
int strengthToForgeOn(const Treasure&);    // 0: no level would do

// ---- Transfer

int transferCostOf(const Treasure& from, const Treasure& to);    // in silver
void swapGrowth(ROLE_ITEM_INFO&, ROLE_ITEM_INFO&);               // each keeps its skill

// ---- Taking apart and deifying

std::vector<RewardItem> decomposeYieldOf(const Treasure&);

const TreasureDeifiedMaterialTableData* deifyCost();    // null without its row
inline constexpr int firstDivineTreasure = 1068;        // one for each refining line
