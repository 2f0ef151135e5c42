// What the screens of a treasure share: the ways to its growth and back, and the texts of results.
#pragma once

#include "Classes/public/ItemRef.h"
#include "Classes/public/names/TreasureResults.h"

// The pages of the growth hub, in the order of its tabs.
enum class BaoWuLayer_yangcheng_Type { Strengthen, Forge, Refine, Transfer };
using TreasurePage = BaoWuLayer_yangcheng_Type;

using TreasureRef = ItemRef<Treasure>;

bool mayEnter(TreasurePage, const Treasure*);    // else he reads why not
void enterGrowth(TreasurePage, TreasureRef);     // if he may; the hub leads back to what is up now
void rememberWayBack(TreasureRef);
void takeWayBack();

// A code without a text says nothing.
void promptRetCode(TREASURE_STRENGTH_RET);
void promptRetCode(TREASURE_REFINE_RET);
void promptRetCode(TREASURE_TRANSFORM_RET);
void tellForgeLevelToRefine();

void sendForging(TreasureRef, int tallies);
