// Divine artifacts: won one after another, and then raised as one.
#pragma once

struct ShenQiJingLianTableData;
struct ShenQiLevelTableData;

namespace artifacts {

// The row with the price of the next step; null at the top.
const ShenQiLevelTableData* levelStep(int level);
const ShenQiJingLianTableData* refineStep(int refineLevel);

// ---- Of the player
bool owns(int id);
bool ownsAll();
int next();          // the one after the last that he has won, from 1; it may have no row
bool taskWaits();    // one of the next is done, and its reward can be taken
bool canLevel();
bool canRefine();

}    // namespace artifacts
